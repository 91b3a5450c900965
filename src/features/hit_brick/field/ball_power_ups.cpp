// The part of `BallMove` that drops power-ups, and adds balls when one is caught.

#include <algorithm>

#include "engine/base/random.h"
#include "features/hit_brick/field/ball_move.h"
#include "features/hit_brick/field/new_global_def.h"
#include "features/hit_brick/hit_brick_game_mgr.h"
#include "ui/pools/scene_object_pool.h"

namespace {
constexpr int kFirstRollOfThreeBalls = 97;  // random numbers from 97 to 99 drop the power-up that adds three balls
constexpr std::size_t kMostBallsToDivide = 99, kMostFallingThreeBalls = 3;
constexpr float kSkillDepth = -9, kTurn = 15;

void Drop(SceneObjectPool& pool, HitBrickGameMgr::Skills& falling, Vec2 place) {
    falling.push_back(pool.GetInstance());
    falling.back()->SetPosition({place.x, place.y, kSkillDepth});
}
}  // namespace

// One roll decides about both power-ups, so a brick drops at most one. Low rolls belong to the
// division and the top three to the three balls.
void BallMove::BuildSkill(Vec2 position) {
    HitBrickGameMgr& game = *HitBrickGameMgr::instance;
    float& chance = HitBrickGameMgr::buildDivisionSkillProbability;
    const int roll = RandomInt(0, 100);
    // A chance of 100 would cover every roll; 97 leaves 97 to 99 for the other power-up.
    if (chance >= 100) chance = kFirstRollOfThreeBalls;
    // A chance of 12.9 counts as 12, so the rolls 0 to 11 succeed.
    if (roll < static_cast<int>(chance) && game.originalBalls.size() <= kMostBallsToDivide &&
        game.divisionSkills.empty()) {
        Drop(*game.divisionSkillPool, game.divisionSkills, position);
        chance = 0;
    } else if (roll >= kFirstRollOfThreeBalls && game.addThreeBallSkills.size() < kMostFallingThreeBalls) {
        Drop(*game.addThreeBallsSkillPool, game.addThreeBallSkills, position);
    }
}

void BallMove::CatchSkills() {
    HitBrickGameMgr& game = *HitBrickGameMgr::instance;
    if (HitBrickGameMgr::CatchOne(game.divisionSkills, *game.divisionSkillPool)) BallDivision();
    if (HitBrickGameMgr::CatchOne(game.addThreeBallSkills, *game.addThreeBallsSkillPool)) BirthNewBalls();
}

// Sends out two copies for each ball in play, so 3 balls become 9. The copies start at that ball's
// place, but take angle and direction from the ball that caught the power-up.
void BallMove::BallDivision() {
    HitBrickGameMgr& game = *HitBrickGameMgr::instance;
    if (!game.IsInPlay(*originalBall)) game.AddBall(*originalBall);
    // Counted before the loop, so that balls added by it are not divided in turn.
    const std::size_t count = game.originalBalls.size();
    for (std::size_t i = 0; i < count; ++i) {
        const Vec2 place = game.originalBalls[i]->Place();
        for (const int id : {0, 1}) {
            BallMove& copy = game.SendBall(place, angleForCollisionSurface, isDownMove);
            // Must precede AddChangeAngle, which may reverse this flag.
            copy.isLeftMove = isLeftMove;
            AddChangeAngle(copy, id);
        }
    }
}

void BallMove::BirthNewBalls() {
    HitBrickGameMgr& game = *HitBrickGameMgr::instance;
    if (!game.IsInPlay(*originalBall)) game.AddBall(*originalBall);
    game.SendThreeBalls();
}

void BallMove::AddChangeAngle(BallMove& ball, int id) {
    float& angle = ball.angleForCollisionSurface;
    // Turning a ball further the way it already moves vertically makes its angle larger; turning
    // it the other way makes it smaller.
    const bool steepens = ball.isDownMove == (id == 1);
    angle += steepens ? kTurn : -kTurn;
    // Brings the angle back to 0 to 90. Rising at 10 degrees and turned down gives -5, stored as
    // falling at 5; rising at 80 and turned up gives 95, stored as 85 with left and right swapped.
    if (angle < 0) {
        angle = -angle;
        ball.isDownMove = !ball.isDownMove;
    } else if (angle > 90) {
        angle = 180 - angle;
        ball.isLeftMove = !ball.isLeftMove;
    }
    // A steeper ball would bounce between the top and the bottom wall for minutes.
    angle = std::min(angle, NewGlobalDef::maxLaunchAngle);
}
