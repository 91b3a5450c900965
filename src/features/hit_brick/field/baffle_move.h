#pragma once

#include "engine/base/math.h"
#include "engine/input/picking.h"
#include "engine/scene/component.h"
#include "features/hit_brick/field/new_global_def.h"

/// The paddle of the brick-breaker. It stands near the right edge, and a finger drags it up and down.
class BaffleMove : public Component, public TouchTaker {
public:
    static constexpr float kHalfWidth = NewGlobalDef::baffleWidth / 2, kHalfHeight = NewGlobalDef::baffleHeight / 2;
    static constinit inline Ref<BaffleMove> instance;

    /// Moves the paddle to the middle. It cannot be dragged until the ball is launched.
    void Init();
    void SetTouchable(bool isTouchable);
    Vec2 Place() const;
    /// Returns the position of a ball that touches the middle of the paddle.
    Vec2 LaunchPlace() const;

    void Created() override { instance = this; }
    void TouchPressed(Vec3 point) override;
    void TouchDragged(Vec3 point) override;
    void TouchReleased(Vec3) override { isMouseDrag = false; }

    bool isMouseDrag = false;
    Vec3 offset;  ///< distance from the finger to the paddle
    Ref<SceneObject> cellsInGame;

    BOOST_DESCRIBE_CLASS(BaffleMove, (Component), (), (), ())
};
