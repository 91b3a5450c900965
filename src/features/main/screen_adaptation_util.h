#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/device/device.h"
#include "engine/scene/component.h"

class Rectangle;

/// Keeps a panel that fills the screen clear of notches and rounded corners. To use it, add "ScreenAdaptationUtil": {}
/// to the panel in the layout.
class ScreenAdaptationUtil : public Component {
public:
    static constexpr float SCREEN_DESIGN_WIDTH = 1624, SCREEN_DESIGN_HEIGHT = 750;
    static constexpr float DESIGN_ASPECT = SCREEN_DESIGN_WIDTH / SCREEN_DESIGN_HEIGHT;

    using SafeAreaProvider = std::string (*)();
    /// Reads the screen's insets from the platform, as "left,top,right,bottom" in pixels. If this pointer is null or
    /// the function returns any other text, `Device::SafeArea` is used.
    static constinit SafeAreaProvider AndroidScreenSafeAreaProvider;
    /// The screen's safe area in pixels, with the origin at the bottom left. Updated whenever a panel adapts.
    static Rect SafeArea() { return safeArea; }
    static Rect GetDeviceSafeArea();

    Event<void(Rectangle&)> Event_AdaptationChanged;

    void AdjustUILayoutForNotch(Rectangle& outline, Rect area) const;
    /// Adapts the panel again if the device was turned or the window was resized.
    void CheckOrientation();

    void FirstStep() override { Adapt(); }
    void Step(float seconds) override;

    /// Extra margins for the sides that have an inset: `y` is left, `z` is bottom, `w` is right.
    Vec4 customPatch;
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
