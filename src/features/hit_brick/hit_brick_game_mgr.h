#pragma once

#include <memory>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "engine/scene/fixed_steps.h"

class BallMove;
class SceneObjectPool;
class Template;

/// Runs a game of the brick-breaker, which is shown instead of the home map. It sets up the field, moves power-ups
/// towards the paddle, and decides whether the game is lost or won.
class HitBrickGameMgr : public Component {
public:
    using Skills = std::vector<Ref<SceneObject>>;

    static constinit inline Ref<HitBrickGameMgr> instance;
    static constinit inline float skillMoveSpeed = 0;
    static constinit inline bool isAlive = true;
    static constinit inline bool isBegin = false;
    static constinit inline float buildDivisionSkillProbability = 100;  ///< percent

    /// Raised with true when the field replaces the home map on the screen, and with false when the home map is back.
    static constinit inline Event<void(bool)> Event_FieldShown;

    HitBrickGameMgr();
    ~HitBrickGameMgr() override;

    /// Returns the manager. The first call creates it, together with the field's camera.
    static HitBrickGameMgr& Ready();
    void GameInit();
    void InitObject();
    void StopObject();
    /// Removes the balls and power-ups, and hides the field and the paddle. Call this before `GameInit` starts another
    /// game.
    void ClearObject();
    void CheckIsGameOver();
    void CheckIsVectory();
    /// True while a window or a reward covers the game. Balls, power-ups and the paddle then stand still.
    static bool IsCovered();

    /// Ends the game and shows the home map again. The game's window calls this whenever it closes.
    void ShowHomeMap();
    /// Returns to the main window. Call this when the activity ends.
    static void BackToMainWindow();
    static void BackToActivityList();

    Ref<SceneObject> GetBall();
    bool IsInPlay(const BallMove& ball) const;
    void AddBall(BallMove& ball);
    void LoseBall(BallMove& ball);
    /// Launches a new ball to the left.
    BallMove& SendBall(Vec2 place, float angle, bool isDownMove);
    void SendThreeBalls();
    /// Removes the power-ups that have left the field, and the first one that touches the paddle. Returns true if the
    /// paddle has caught one.
    static bool CatchOne(Skills& falling, SceneObjectPool& pool);

    void Created() override;
    void Step(float seconds) override;
    void AppPaused(bool paused) override;

    std::vector<Ref<BallMove>> originalBalls;  ///< all balls in play
    Skills divisionSkills, addThreeBallSkills;
    std::shared_ptr<Template> predictionBall;
    std::unique_ptr<SceneObjectPool> ballPool, divisionSkillPool, addThreeBallsSkillPool;
    float speed = 0;  ///< distance that a ball moves in one step

private:
    void SetFieldUp();

    FixedSteps steps;

    BOOST_DESCRIBE_CLASS(HitBrickGameMgr, (Component), (), (), ())
};
