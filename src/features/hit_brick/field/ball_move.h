#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "engine/scene/fixed_steps.h"

class Camera;

/// One ball of the brick-breaker. It waits at the paddle for the player's aim, then flies. Its direction is an angle
/// from 0 to 90 degrees, with a flag for left or right and one for up or down.
class BallMove : public Component {
public:
    // --- flying (ball_move.cpp)
    void SetMoveForward();
    void DoMoveing();
    void ChangeMoveForwardBySquare();
    void ChangeMoveForwardByFrame();
    void ChangeMoveForwardByBaffle();

    float speedX = 0, speedY = 0;
    float angleForCollisionSurface = 0;
    bool isDownMove = false, isLeftMove = true;
    bool isPlay = false;  ///< true once the ball is launched
    Vec2 launchPos;
    Ref<SceneObject> cellsInGame;
    Ref<BallMove> originalBall;

    // --- aiming (ball_aiming.cpp)
    void LaunchBall();
    void SelectLaunchPosition();
    void DrawPredictionLine();
    /// Removes the aiming line: its dots, and the transparent ball at its end.
    static void RemovePredictionLine();

    static constinit inline Ref<SceneObject> simulationBall;
    static constinit inline std::vector<Ref<SceneObject>> predictionBalls;
    Vec2 handWorldPos;
    /// the points where the aiming line meets the first wall and the first brick
    Vec2 predictionPosByFrame, predictionPosBySquare;
    float predictionCollisionByFrameTime = 0, predictionCollisionBySquareTime = 0;  ///< in frames
    /// the side of the brick that the aiming line hits
    bool isCollisionRight = false, isCollisionUp = false, isCollisionDown = false;
    Ref<Camera> worldCamera;

    // --- power-ups (ball_power_ups.cpp)
    /// May drop a power-up at the position of a broken brick.
    static void BuildSkill(Vec2 position);
    void BallDivision();
    void BirthNewBalls();
    /// Turns a ball by 15 degrees: upwards if `id` is 0, downwards if it is 1.
    static void AddChangeAngle(BallMove& ball, int id);

    void Created() override { originalBall = this; }
    void FirstStep() override;
    void Step(float seconds) override;

private:
    Vec2 Place() const;
    void MoveTo(Vec2 place);
    void Wait();
    void Fly();
    void StopAiming();
    void PredictionLineByFrame();
    void PredictionLineBySquare();
    void DrawPredictionLineByFrame();
    void DrawPredictionLineBySquare();
    void DrawLine(Vec2 target, bool turnsRight, bool turnsUpOrDown);
    void CatchSkills();

    FixedSteps steps;
    /// True once a finger was put down while the ball waited. Other fingers must not launch the ball, such as the one
    /// that has just closed a window in front of the game.
    bool isAiming = false;

    BOOST_DESCRIBE_CLASS(BallMove, (Component), (), (), ())
};
