// The part of `BallMove` that aims and launches the ball, and draws its expected path.

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/assets/template.h"
#include "engine/draw/camera.h"
#include "engine/draw/sprite.h"
#include "engine/input/pointer.h"
#include "features/hit_brick/field/baffle_move.h"
#include "features/hit_brick/field/ball_move.h"
#include "features/hit_brick/field/brick_contact.h"
#include "features/hit_brick/field/map_load.h"
#include "features/hit_brick/field/new_global_def.h"
#include "features/hit_brick/hit_brick_game_mgr.h"

namespace {
// Stands for "no brick ahead". DrawPredictionLine sets the brick time to this before the search,
// so the wall wins the comparison unless a brick is found.
constexpr float kNever = 10000;  // in frames

float Between(Vec2 one, Vec2 other) {
    return std::hypot(one.x - other.x, one.y - other.y);
}

void RemoveDots() {
    for (const Ref<SceneObject>& dot : BallMove::predictionBalls) {
        if (dot) dot->Destroy();
    }
    BallMove::predictionBalls.clear();
}

SceneObject& MakeGhostOf(const SceneObject& ball, SceneObject& field) {
    SceneObject& ghost = ball.GetBelow<Sprite>()->Object().Clone(&field);
    ghost.Get<Sprite>()->SetAlpha(0.6f);
    return ghost;
}
}  // namespace

void BallMove::RemovePredictionLine() {
    if (simulationBall) simulationBall->Destroy();
    simulationBall = nullptr;
    RemoveDots();
}

void BallMove::StopAiming() {
    // Step calls this in each frame while the game is covered; the exchange makes sure that the
    // line is removed just once.
    if (std::exchange(isAiming, false)) RemovePredictionLine();
}

// Runs on each step of a waiting ball. A press starts the aim, each held frame aims and draws
// anew, and the release launches the ball with the last angle and flags that were set.
void BallMove::LaunchBall() {
    if (PrimaryPointer::WasPressed()) isAiming = true;
    if (!isAiming) return;
    if (PrimaryPointer::IsHeld()) {
        SelectLaunchPosition();
        // Must run between the aim and the drawing: it turns the new angle and flags into speedX
        // and speedY, by which the prediction divides.
        SetMoveForward();
        DrawPredictionLine();
    }
    if (!PrimaryPointer::WasReleased()) return;
    isPlay = true;
    BaffleMove::instance->SetTouchable(true);
    RemovePredictionLine();
}

void BallMove::SelectLaunchPosition() {
    handWorldPos = worldCamera->ScreenToWorld(PrimaryPointer::Position()).XY();
    const Vec2 paddle = BaffleMove::instance->Place();
    float dy = handWorldPos.y - paddle.y;
    // A finger level with the paddle counts as slightly above it, so the ball goes up.
    if (std::abs(dy) <= 0.00001f) dy += 0.001f;
    float dx = handWorldPos.x - paddle.x - BaffleMove::kHalfWidth - kRadius;
    if (dx == 0) dx = -0.1f;

    isDownMove = dy <= 0;
    isLeftMove = true;
    constexpr float kSteepest = NewGlobalDef::maxLaunchAngle;
    // With dx = -3 and dy = 3 this is atan(1) = 45 degrees, or kSteepest if that is smaller. The
    // angle has no sign; isDownMove holds the vertical direction.
    angleForCollisionSurface =
        dx < 0 ? std::min(std::atan(std::abs(dy / dx)) / kRadiansPerDegree, kSteepest) : kSteepest;
}

void BallMove::DrawPredictionLine() {
    predictionCollisionBySquareTime = kNever;
    RemoveDots();
    // The wall comes first, because its time limits how many frames the brick search covers.
    PredictionLineByFrame();
    PredictionLineBySquare();
    if (predictionCollisionByFrameTime <= predictionCollisionBySquareTime) {
        DrawPredictionLineByFrame();
    } else {
        DrawPredictionLineBySquare();
    }
}

void BallMove::PredictionLineByFrame() {
    const Vec2 place = Place();
    const float wallY = isDownMove ? kRadius : cellsInGame->Position().y + MapLoad::kHeight - kRadius;
    // Distance divided by speed gives frames. If the left wall is 6 away at speed 0.1 and the long
    // wall takes 40 frames, the times are 60 and 40, so the line ends at the long wall after
    // moving 4 to the left.
    const float toLeftWall = std::abs((place.x - kRadius) / speedX), toLongWall = std::abs((wallY - place.y) / speedY);
    predictionCollisionByFrameTime = std::min(toLeftWall, toLongWall);
    predictionPosByFrame = toLeftWall >= toLongWall ? Vec2(place.x + toLongWall * speedX, wallY)
                                                    : Vec2(kRadius, place.y + toLeftWall * speedY);
}

void BallMove::PredictionLineBySquare() {
    constexpr int kScans = 5;
    const Vec2 place = Place(), step(speedX, speedY);
    // only search up to the first wall, where the line ends
    const int frames = static_cast<int>(predictionCollisionByFrameTime) + 1;
    for (int frame = 0; frame < frames; ++frame) {
        const Vec2 from = place + step * static_cast<float>(frame);
        const auto contact = FindBrickContact({from, step, angleForCollisionSurface}, kScans, kBrickReach);
        if (!contact) continue;
        predictionPosBySquare = contact->place;
        isCollisionRight = !contact->turnsUpOrDown;
        isCollisionUp = contact->turnsUpOrDown && isDownMove;
        isCollisionDown = contact->turnsUpOrDown && !isDownMove;
        const Vec2 way = contact->place - place;
        // Measured on the axis of the bounce, where Resolve derives the place from the brick's
        // middle.
        predictionCollisionBySquareTime = std::abs(isCollisionRight ? way.x / speedX : way.y / speedY);
        return;
    }
}

void BallMove::DrawPredictionLineByFrame() {
    const Vec2 target = predictionPosByFrame;
    const float top = cellsInGame->Position().y + MapLoad::kHeight - kRadius;
    // The exact comparisons with kRadius work because PredictionLineByFrame assigns that very
    // value at the left and lower walls.
    DrawLine(target, target.x == kRadius, isDownMove ? target.y == kRadius : std::abs(target.y - top) < 0.001f);
}

void BallMove::DrawPredictionLineBySquare() {
    DrawLine(predictionPosBySquare, isCollisionRight, isCollisionUp || isCollisionDown);
}

void BallMove::DrawLine(Vec2 target, bool turnsRight, bool turnsUpOrDown) {
    const Vec2 place = Place();
    const int count = static_cast<int>(Between(target, place) / NewGlobalDef::spacing);
    // Also keeps the division by count below from dividing by 0.
    if (count < 1) return;
    if (!simulationBall) simulationBall = &MakeGhostOf(originalBall->Object(), *cellsInGame);
    simulationBall->SetPosition(target);

    const auto addDots = [&](Vec2 from, Vec2 gap, int dots) {
        for (int i = 0; i < dots; ++i) {
            const Vec2 at = from + gap * static_cast<float>(i);
            // skip dots that the waiting ball or the ghost ball would cover
            if (Between(at, target) < kRadius || Between(at, launchPos) < kRadius) continue;
            SceneObject& dot = HitBrickGameMgr::instance->predictionBall->Create(cellsInGame.Get());
            dot.SetPosition(at);
            predictionBalls.emplace_back(&dot);
        }
    };
    constexpr int kBounceDots = 3;
    // Stretches the spacing to fit whole gaps: a distance of 5.3 with a spacing of 0.5 gives 10
    // gaps of 0.53.
    const Vec2 gap = (target - place) / static_cast<float>(count);
    addDots(place, gap, count);
    // A bounce mirrors the gap on one axis. In a corner both conditions hold and two short tails
    // are drawn.
    if (turnsRight) addDots(target, {-gap.x, gap.y}, kBounceDots);
    if (turnsUpOrDown) addDots(target, {gap.x, -gap.y}, kBounceDots);
}
