/*
 * Moves a ball in fixed steps and bounces it off bricks, walls and the paddle. Until the launch,
 * Wait holds the ball at launchPos and lets the aiming code set its direction. In flight, Fly
 * turns the angle and flags into a speed, moves the ball, and then corrects it against bricks,
 * walls and paddle in that order. A bounce changes the flags or the angle, while speedX and speedY
 * keep their values until SetMoveForward runs in the next step.
 */
#include "features/hit_brick/field/ball_move.h"

#include <algorithm>
#include <cmath>

#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "features/hit_brick/field/baffle_move.h"
#include "features/hit_brick/field/brick_contact.h"
#include "features/hit_brick/field/camera_follow.h"
#include "features/hit_brick/field/map_load.h"
#include "features/hit_brick/field/new_global_def.h"
#include "features/hit_brick/hit_brick_game_mgr.h"

template class RegisterClass<BallMove>;

namespace {
// A ball that hits the paddle off its middle turns by this angle per unit of distance: by 15 degrees at the paddle's
// end.
constexpr float kDegreesPerUnit = 23.809525f;
constexpr float kChancePerBrick = 0.3f;

/// Moves `step` away from 0 if it is almost 0, because it is used as a divisor.
float AwayFromZero(float step) {
    constexpr float kTiny = 0.00001f, kCreep = 0.0001f;
    if (std::abs(step) >= kTiny) return step;
    // Keeps the sign: 0.000004 becomes 0.000104.
    return step >= 0 ? step + kCreep : step - kCreep;
}
}  // namespace

Vec2 BallMove::Place() const {
    return Object().Position().XY();
}

void BallMove::MoveTo(Vec2 place) {
    Object().SetPosition(place);
}

void BallMove::FirstStep() {
    launchPos = BaffleMove::instance->LaunchPlace();
    worldCamera = CameraFollow::instance->worldCamera;
    // A ball that already flies at its first step keeps the direction it was given.
    if (isPlay) return;
    isDownMove = false;
    isLeftMove = true;
}

void BallMove::Step(float seconds) {
    if (HitBrickGameMgr::IsCovered()) return StopAiming();
    // ignore touches while the game's time stands still, for example during a reconnect
    if (seconds <= 0) return;
    if (isPlay) {
        // One frame may hold several steps, so the check stops a ball that was lost in one of them
        // from flying on.
        for (int i = steps.Take(seconds); i > 0 && Object().IsActive(); --i) Fly();
    } else {
        Wait();
        CatchSkills();
    }
}

void BallMove::Fly() {
    SetMoveForward();
    DoMoveing();
    ChangeMoveForwardBySquare();
    ChangeMoveForwardByFrame();
    // a lost ball must not catch power-ups, or it would return to the game
    if (!Object().IsActive()) return;
    ChangeMoveForwardByBaffle();
    CatchSkills();
}

void BallMove::Wait() {
    if (HitBrickGameMgr& game = *HitBrickGameMgr::instance; !game.IsInPlay(*this)) {
        game.AddBall(*this);
        HitBrickGameMgr::isBegin = true;
        HitBrickGameMgr::buildDivisionSkillProbability = 100;
        // A ball that newly joins the game needs a fresh press before it can be launched.
        isAiming = false;
        Debug::Log("广告游戏-打砖块-开始");
    }
    MoveTo(launchPos);
    LaunchBall();
}

void BallMove::SetMoveForward() {
    const float speed = HitBrickGameMgr::instance->speed, radians = angleForCollisionSurface * kRadiansPerDegree;
    const float x = AwayFromZero(speed * std::cos(radians)), y = AwayFromZero(speed * std::sin(radians));
    speedX = isLeftMove ? -x : x;
    speedY = isDownMove ? -y : y;
}

void BallMove::DoMoveing() {
    MoveTo(Place() + Vec2(speedX, speedY));
}

void BallMove::ChangeMoveForwardBySquare() {
    constexpr int kScans = 10;
    const float backOff = isLeftMove || isDownMove ? kBrickReach : kRadius + NewGlobalDef::cellSize;
    const auto contact = FindBrickContact({Place(), {speedX, speedY}, angleForCollisionSurface}, kScans, backOff);
    if (!contact) return;
    bool& flag = contact->turnsUpOrDown ? isDownMove : isLeftMove;
    flag = !flag;
    MoveTo(contact->place);

    CellInEditor& cell = *contact->cell;
    // Other bricks bounce the ball but stay in place and drop nothing.
    if (!cell.Data().isDestory) return;
    BuildSkill(cell.Middle());
    // BricksNear skips the brick from now on.
    cell.Data().isCollision = false;
    MapLoad::instance->ChangeCellsType(&cell);
    if (HitBrickGameMgr::instance->divisionSkills.empty()) {
        // BuildSkill cuts the chance to a whole number, so from 0 it takes four bricks (1.2) to
        // reach one percent.
        HitBrickGameMgr::buildDivisionSkillProbability += kChancePerBrick;
    }
}

void BallMove::ChangeMoveForwardByFrame() {
    const Vec2 corner = cellsInGame->Position().XY() + Vec2(MapLoad::kWidth, MapLoad::kHeight);
    Vec2 place = Place();
    if (place.y + kRadius >= corner.y) {
        // The walls set the flags and do not toggle them, so a ball that touches a wall in two
        // steps running is not turned back into it.
        isDownMove = true;
        place.y = corner.y - kRadius;
    }
    if (place.y - kRadius <= 0) {
        isDownMove = false;
        place.y = kRadius;
    }
    // The right side has no wall behind the paddle.
    if (place.x + kRadius >= corner.x) return HitBrickGameMgr::instance->LoseBall(*this);
    if (place.x - kRadius <= 0) {
        isLeftMove = false;
        place.x = kRadius;
    }
    MoveTo(place);
}

void BallMove::ChangeMoveForwardByBaffle() {
    if (isLeftMove) return;
    constexpr float kReach = BaffleMove::kHalfHeight + kRadius;
    const Vec2 launch = BaffleMove::instance->LaunchPlace(), place = Place(), next = place + Vec2(speedX, speedY);
    // Looks one step ahead: the paddle's line must lie between this place and the next.
    if (place.x >= launch.x || next.x < launch.x) return;
    const float rise = isDownMove ? -1.f : 1.f;
    // Multiplying by rise mirrors a falling ball, so one test serves both directions. It rejects a
    // ball already past the far end and one that will not reach the near end.
    if ((place.y - launch.y) * rise >= kReach || (next.y - launch.y) * rise < -kReach) return;

    const float y = place.y + speedY * ((launch.x - place.x) / speedX);
    MoveTo({launch.x, y});
    isLeftMove = true;

    // The further from the paddle's middle the ball hits, the more its angle changes.
    const float turn = (y - launch.y) * rise * kDegreesPerUnit;
    float& angle = angleForCollisionSurface;
    if (turn > 0) angle = std::min(angle + turn, NewGlobalDef::maxLaunchAngle);
    if (turn >= 0) return;
    angle += turn;
    if (angle < 0) isDownMove = !isDownMove;
    angle = angle == 0 ? 1 : std::abs(angle);
}
