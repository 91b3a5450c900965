#pragma once

#include <cstdint>

#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"

struct Gesture;

/// Tells an object when it is pressed twice in quick succession.
class DoubleClickMgr : public Component {
public:
    static DoubleClickMgr* Instance() { return instance.Get(); }

    /// Call this at every press on an object. Compares the times stored in `press`, because a slow device may handle
    /// presses late.
    void DoubleClick(Vec2 postion, SceneObject* tagert, const Gesture& press);

    void Created() override { instance = this; }

    float intervalTime = 0.3f;  ///< maximum time between the two presses, in seconds

private:
    static constinit Ref<DoubleClickMgr> instance;

    UseRef currentSceneObject;    ///< the object of the previous press
    std::int64_t firstPress = 0;  ///< time of the previous press, in milliseconds
    bool startMonitor = false;    ///< true while waiting for the second press

    BOOST_DESCRIBE_CLASS(DoubleClickMgr, (Component), (intervalTime), (), ())
};
