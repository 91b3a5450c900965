#pragma once

#include <memory>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "engine/scene/fixed_steps.h"

class BallMove;
class SceneObjectPool;
class Template;

/// Runs one game of the brick-breaker over the home map: sets the field up, lets power-ups drift to the paddle, and
/// decides whether the game is lost or won.
class HitBrickGameMgr : public Component {
public:
    using Skills = std::vector<Ref<SceneObject>>;

    static constinit inline Ref<HitBrickGameMgr> instance;
    static constinit inline float skillMoveSpeed = 0;
    static constinit inline bool isAlive = true;
    static constinit inline bool isBegin = false;
    static constinit inline float buildDivisionSkillProbability = 100;  ///< percent

    HitBrickGameMgr();
    ~HitBrickGameMgr() override;

    /// Makes it, with the field's camera, for the first game.
    static HitBrickGameMgr& Ready();
    void GameInit();
    void InitObject();
    void StopObject();
    /// Empties the field; the next game can begin.
    void ClearObject();
    void CheckIsGameOver();
    void CheckIsVectory();

    /// Gives the screen back to the home map. The game's window calls it whenever it closes.
    void ShowHomeMap();
    /// For the end of the activity.
    static void BackToMainWindow();
    static void BackToActivityList();

    Ref<SceneObject> GetBall();
    bool IsInPlay(const BallMove& ball) const;
    void AddBall(BallMove& ball);
    void LoseBall(BallMove& ball);
    /// A new ball in flight to the left.
    BallMove& SendBall(Vec2 place, float angle, bool isDownMove);
    void SendThreeBalls();
    /// Takes away the power-ups that have left the field, and the first that touches the paddle: whether one did.
    static bool CatchOne(Skills& falling, SceneObjectPool& pool);

    void Created() override;
    void Step(float seconds) override;
    void AppPaused(bool paused) override;

    std::vector<Ref<BallMove>> originalBalls;  ///< all in play
    Skills divisionSkills, addThreeBallSkills;
    std::shared_ptr<Template> predictionBall;
    std::unique_ptr<SceneObjectPool> ballPool, divisionSkillPool, addThreeBallsSkillPool;
    float speed = 0;  ///< of the balls, in a step

private:
    void SetFieldUp();

    FixedSteps steps;

    BOOST_DESCRIBE_CLASS(HitBrickGameMgr, (Component), (), (), ())
};
