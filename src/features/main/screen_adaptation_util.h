#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/device/device.h"
#include "engine/scene/component.h"

class Rectangle;

/// Keeps a panel that fills its window away from the screen's notches and round corners. A layout adds it to a panel
/// with "ScreenAdaptationUtil": {}.
class ScreenAdaptationUtil : public Component {
public:
    static constexpr float SCREEN_DESIGN_WIDTH = 1624, SCREEN_DESIGN_HEIGHT = 750;
    static constexpr float DESIGN_ASPECT = SCREEN_DESIGN_WIDTH / SCREEN_DESIGN_HEIGHT;

    using SafeAreaProvider = std::string (*)();
    /// Returns the platform's own insets as "left,top,right,bottom" in pixels. Null if the platform has none.
    static constinit SafeAreaProvider AndroidScreenSafeAreaProvider;
    /// The safe area that was read last, in pixels from the bottom left.
    static Rect SafeArea() { return safeArea; }
    static Rect GetDeviceSafeArea();

    Event<void(Rectangle&)> Event_AdaptationChanged;

    void AdjustUILayoutForNotch(Rectangle& outline, Rect area) const;
    /// Adapts the panel again if the device was turned, or if a desktop's window was resized.
    void CheckOrientation();

    void FirstStep() override { Adapt(); }
    void Step(float seconds) override;

    Vec4 customPatch;  ///< added to the inset of each side that has one: y left, z bottom, w right
    bool isTest = false;
    ScreenOrientation testOrientation = ScreenOrientation::LandscapeLeft;
    Rect testSafeArea{100, 0, 1524, 750};

private:
    void Adapt();
    ScreenOrientation PresentOrientation() const;

    static constinit Rect safeArea;
    static constinit int screenWidth, screenHeight;  ///< the screen's larger and smaller side, in pixels
    static constinit bool canPrintLog;

    ScreenOrientation orientation = ScreenOrientation::LandscapeLeft;
    Vec2 adaptedCanvas;

    BOOST_DESCRIBE_CLASS(ScreenAdaptationUtil, (Component), (customPatch, isTest, testOrientation, testSafeArea), (),
                         ())
};
