#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"

/// Tells an object when it is pressed twice in quick succession.
class DoubleClickMgr : public Component {
public:
    static constexpr float intervalTime = 0.3f;

    static DoubleClickMgr* Instance() { return instance.Get(); }

    /// For every press on an object of the board.
    void DoubleClick(Vec2 postion, SceneObject* tagert);

    void Created() override { instance = this; }
    void Step(float seconds) override;

private:
    static constinit Ref<DoubleClickMgr> instance;

    UseRef currentSceneObject;  ///< of the press before
    float timer = 0;
    bool startMonitor = false;  ///< a first press waits for the second

    BOOST_DESCRIBE_CLASS(DoubleClickMgr, (Component), (), (), ())
};
