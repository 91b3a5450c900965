#pragma once

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/motion/curve.h"
#include "engine/scene/component.h"

class Camera;
class Rectangle;
class TipFly;
struct TipFlyMessage;
template <class T>
class ComponentPool;

/// Collects new `TipFly` icons, starts them in its next `Step`, and holds the settings of their flight.
class TipFlyMgr : public Component {
public:
    static void AddTipFly(TipFly& icon);
    static void RecycleTipFly(TipFly& icon);
    /// Ends all flights without calling `Event_AnimationOver`.
    static void ClearAllTipFly();
    /// Returns how many seconds an icon flies. Gems arrive later than that, because they burst apart first.
    static float GetMoveTime(const TipFlyMessage& message);

    /// The start and the end of a flight, in canvas coordinates.
    struct Way {
        Vec2 start, end;
    };
    static Way FindWay(const TipFlyMessage& message);
    static constinit Event<const Camera*()> Event_GetBoardCamera;  ///< asks for the camera that shows the board

    static ComponentPool<TipFly>& TipFlyPool();
    static TipFlyMgr& Instance() { return *instance; }
    static const Ref<Rectangle>& TipFlyCanvas() { return instance->tipFlyCanvas; }
    static SceneObject* TipFltParent() { return instance->tipFlyParent.Get(); }
    static const Curve& X_Curve() { return instance->x_Curve; }
    static const Curve& Y_Curve() { return instance->y_Curve; }
    static const Curve& GemBurst_Curve() { return instance->gemBurst_Curve; }
    static float Time() { return instance->time; }
    static float Distance() { return instance->distance; }
    static float DelayTime() { return instance->delayTime; }

    void Created() override { instance = this; }
    void Step(float seconds) override;

    Ref<Rectangle> tipFlyCanvas;
    Ref<SceneObject> tipFlyParent;
    Curve x_Curve, y_Curve, gemBurst_Curve;
    /// The speed of the icons: they fly `distance` units in `time` seconds.
    float time = 0.8f, distance = 800;
    float delayTime = 0.1f;  ///< seconds between the starts of icons from the same position

private:
    static constinit Ref<TipFlyMgr> instance;

    BOOST_DESCRIBE_CLASS(TipFlyMgr, (Component),
                         (tipFlyCanvas, tipFlyParent, x_Curve, y_Curve, gemBurst_Curve, time, distance, delayTime), (),
                         ())
};
