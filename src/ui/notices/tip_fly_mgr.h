#pragma once

#include "engine/base/math.h"
#include "engine/motion/curve.h"
#include "engine/scene/component.h"

class Rectangle;
class TipFly;
struct TipFlyMessage;
template <class T>
class ComponentPool;

/// Starts the icons that fly to where they are counted, all of one frame together, and knows how they fly.
/// How many diamonds fly is up to `GemBar`.
class TipFlyMgr : public Component {
public:
    static void AddTipFly(TipFly& icon);
    static void RecycleTipFly(TipFly& icon);
    /// Ends all flights without their actions.
    static void ClearAllTipFly();
    /// Seconds from start to arrival, for effects that go with the flight. Gems take up to half a second more.
    static float GetMoveTime(const TipFlyMessage& message);

    /// Where a flight begins and ends on the canvas.
    struct Way {
        Vec2 start, end;
    };
    static Way FindWay(const TipFlyMessage& message);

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
    float time = 0.8f, distance = 800;  ///< of a flight that the length of others is worked out from
    float delayTime = 0.1f;             ///< between icons from the same place

private:
    static constinit Ref<TipFlyMgr> instance;

    BOOST_DESCRIBE_CLASS(TipFlyMgr, (Component),
                         (tipFlyCanvas, tipFlyParent, x_Curve, y_Curve, gemBurst_Curve, time, distance, delayTime), (),
                         ())
};
