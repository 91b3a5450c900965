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

    /// For every press on an object of the board. What counts is when the finger touched, since a slow computer handles
    /// it frames later.
    void DoubleClick(Vec2 postion, SceneObject* tagert, const Gesture& press);

    void Created() override { instance = this; }

    float intervalTime = 0.3f;  ///< seconds between the two presses, at most

private:
    static constinit Ref<DoubleClickMgr> instance;

    UseRef currentSceneObject;    ///< of the press before
    std::int64_t firstPress = 0;  ///< its time
    bool startMonitor = false;    ///< a first press waits for the second

    BOOST_DESCRIBE_CLASS(DoubleClickMgr, (Component), (intervalTime), (), ())
};
