/*
 * Moves an object across the view with tweens whose path depends on the weather: straight down in
 * rain, diagonally at night, and otherwise sideways while a repeating timer changes its height.
 * Reaching the end or a change of the game state sends it back through `RecycleFloating`.
 * `isFloatingLeaves` guards the ways out, so ending a drift twice does no harm.
 */
#include "map/weather/floating_leaf.h"

#include "core/app/global_variable.h"
#include "core/time/timer_mgr.h"
#include "engine/base/random.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "map/weather/leaf_mgr.h"
#include "map/weather/weather_model.h"

static float RandomWhole(int from, int below) {
    return static_cast<float>(RandomInt(from, below));
}

static float CameraY() {
    return CameraGestureMgr::Instance()->CameraPosition().y;
}

void FloatingLeaf::InitFloatLeaves(float waveSpeed) {
    MapObject& self = Self(this);
    // Ends a drift that is still running, so that its event handler is not added twice.
    RecycleLeaf();
    GlobalVariable::Event_GameStateChange.Add(&self, &FloatingLeaf::RecycleFloating);
    if (!spriteNode && self.Object().ChildCount() > 0) spriteNode = self.Object().Child(std::size_t{0});
    speed = waveSpeed;
    isFloatingLeaves = true;
    // Must come before `MoveAnimation`, which reads the position to build the path.
    self.Object().SetPosition(LeafMgr::GetCreatePos());
    MoveAnimation();
}

void FloatingLeaf::MoveAnimation() {
    SceneObject& node = Self(this).Object();
    const Vec3 corner = CameraGestureMgr::Instance()->ReturnRightDownPos();
    if (WeatherModel::weather == WeatherEnum::RainyDay) {
        moveTweenX = TweenPosition(node, {node.Position().x, corner.y, 0}, speed);
    } else if (WeatherModel::weather == WeatherEnum::Night) {
        moveTweenX = TweenPosition(node, corner + Vec3(RandomWhole(2, 7), RandomFloat(-7, -2), -5), speed);
    } else {
        moveTweenX = TweenPosition(node, Axis::X, corner.x, speed);
        CycleMoveY();
    }
    // `speed` was passed in the place of a duration; `SetSpeedBased` makes it units per second, so
    // 12 units at speed 3 take 4 seconds. The callback checks its reference, because the object
    // may be gone by then.
    moveTweenX.SetSpeedBased().SetEase(Ease::Linear).OnComplete([leaf = UseRef(&node)] {
        if (leaf) leaf->Get<MapObject>()->RecycleFloating(GlobalVariable::GetGameState());
    });
}

// Runs again every `changeTime` seconds through the timer that it opens itself. The old tweens are
// stopped first, or two would pull at the same object.
void FloatingLeaf::CycleMoveY() {
    MapObject& self = Self(this);
    moveTweenY.Kill();
    rotateTween.Kill();
    MoveTweenY();
    cycleMoveYTimer = TimerMgr::OpenOneTimerWithSecond(changeTime, {&self, &FloatingLeaf::CycleMoveY});
    if (!spriteNode) return;
    const float angle = self.Object().Position().y > CameraY() ? RandomWhole(-80, 0) : RandomWhole(0, 80);
    rotateTween = TweenAngles(*spriteNode, {0, 0, angle}, 8);
}

void FloatingLeaf::MoveTweenY() {
    moveTweenY = TweenPosition(Self(this).Object(), Axis::Y, TargetPosY(), speed / 2);
    moveTweenY.SetSpeedBased().SetEase(Ease::Linear);
}

float FloatingLeaf::TargetPosY() {
    const float y = Self(this).Object().Position().y;
    // With the camera at y = 10, an object at 14 heads back to 10, while one at 12 wanders to a
    // height within 5 of its own. This keeps objects near the visible strip.
    return std::abs(y - CameraY()) > 3 ? CameraY() : y + RandomWhole(-5, 5);
}

void FloatingLeaf::ResetTween() {
    for (Tween* tween : {&moveTweenX, &moveTweenY, &rotateTween}) tween->Kill();
    cycleMoveYTimer = {};
}

void FloatingLeaf::StopLeafMove() {
    if (isFloatingLeaves) ResetTween();
}

void FloatingLeaf::StartLeafMove() {
    if (!isFloatingLeaves) return;
    // The drift goes on from the present position. Without the reset, the old tweens would run
    // beside the new ones.
    ResetTween();
    MoveAnimation();
}

void FloatingLeaf::RecycleFloating(GameState) {
    if (!isFloatingLeaves) return;
    // Clears the flag first, so a further `RecycleLeaf` on the way back to the pool does nothing.
    RecycleLeaf();
    MapMgr::RecycleEntityMapObject(Self(this));
}

void FloatingLeaf::RecycleLeaf() {
    if (!std::exchange(isFloatingLeaves, false)) return;
    GlobalVariable::Event_GameStateChange.Remove(&Self(this), &FloatingLeaf::RecycleFloating);
    ResetTween();
    // reset the rotation for the object's next use
    if (spriteNode) spriteNode->SetLocalAngles({});
}
