#pragma once

#include <random>
#include <vector>

#include "core/time/owned_timer.h"
#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"
#include "engine/scene/task.h"

class Image;

/// One ball in the lottery machine. It jumps between random points on a circle, and then falls.
class LotteryBall : public Component {
public:
    /// Gives the ball a random colour, and drops it at a random place inside the drum.
    void Drop(float radius);
    /// Lets the ball jump around, and then fall. It keeps the colour that `Drop` has given it.
    void StartMotion(float radius);
    void Release();

    Ref<Image> ballImage;

private:
    void Prepare(float radius);
    Vec2 GetCirclePoint(float r);
    Task moveOnePoint(Vec2 point);

    float xRadius = 0;
    int moveMount = 0;  ///< number of jumps that the ball still has to make
    std::minstd_rand random;

    BOOST_DESCRIBE_CLASS(LotteryBall, (Component), (ballImage), (), ())
};

/// The animation before the prizes are shown: the balls whirl, then one comes out and bursts.
class LotteryMachine : public Component {
public:
    /// Stops a running animation, and resets the machine.
    void InitAnimation();
    /// Drops so many balls into the drum, so that it is not empty until `StartPlay`.
    void Fill(int count);
    void StartPlay(int Mount, int tenAction = 0);

    Event<void()> Event_CloseUI;
    float maxXRadius = 0;
    Ref<Image> insImage, animationBallImage;
    Ref<SceneObject> lotteryMachineCenter, animationBallBGImage, maskPanel;

private:
    void MakeBalls(int count);
    void CreateBall(int Mount);
    void OutPutBall();
    void After(float seconds, std::function<void()> action);

    std::vector<Ref<Image>> lotteryBall;
    std::vector<OwnedTimer> timers;
    Tween output;

    BOOST_DESCRIBE_CLASS(LotteryMachine, (Component),
                         (maxXRadius, insImage, animationBallImage, lotteryMachineCenter, animationBallBGImage,
                          maskPanel),
                         (), ())
};
