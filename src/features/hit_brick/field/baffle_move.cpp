/*
 * Places the paddle and lets a finger drag it vertically. A press stores the offset from finger to
 * paddle and a drag adds it back, so the paddle does not jump to the finger. Init turns touches
 * off until BallMove::LaunchBall turns them on.
 */
#include "features/hit_brick/field/baffle_move.h"

#include <algorithm>

#include "engine/scene/register.h"
#include "engine/scene/touch_box.h"
#include "features/hit_brick/field/map_load.h"
#include "features/hit_brick/hit_brick_game_mgr.h"

template class RegisterClass<BaffleMove>;

void BaffleMove::Init() {
    constexpr Vec2 kStart{12, MapLoad::kHeight / 2};
    SetTouchable(false);
    isMouseDrag = false;
    Object().SetPosition(cellsInGame->Position().XY() + kStart);
}

void BaffleMove::SetTouchable(bool isTouchable) {
    Object().Get<TouchBox>()->SetEnabled(isTouchable);
}

Vec2 BaffleMove::Place() const {
    return Object().Position().XY();
}

Vec2 BaffleMove::LaunchPlace() const {
    // One radius left of the paddle's left edge. BallMove also uses this x as the line where a
    // flying ball bounces.
    return {Place().x - kHalfWidth - NewGlobalDef::radius, Place().y};
}

void BaffleMove::TouchPressed(Vec3 point) {
    if (HitBrickGameMgr::IsCovered()) return;
    offset = Object().Position() - point;
    isMouseDrag = true;
}

void BaffleMove::TouchDragged(Vec3 point) {
    // ignore a touch that began in the previous game
    if (!isMouseDrag || HitBrickGameMgr::IsCovered()) return;
    Vec3 place = Object().Position();
    place.y = std::clamp(point.y + offset.y, kHalfHeight, cellsInGame->Position().y + MapLoad::kHeight - kHalfHeight);
    Object().SetPosition(place);
}
