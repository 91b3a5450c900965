/*
 * Drops balls into drums, runs frames of a fixed 1/60 s and checks where the balls end up. The
 * balls are children of their drum, so places, radii and limits are in the drum's units. The last
 * test feeds frame times straight to the step counter, without a scene.
 */
#include "engine/scene/falling.h"

#include <gtest/gtest.h>

#include "engine/base/clock.h"
#include "engine/scene/fixed_steps.h"
#include "engine/scene/object.h"
#include "frames.h"

/// Ten balls that are dropped into a drum must come to rest inside it without overlapping.
TEST(FallingBody, TenBallsComeToRestInADrum) {
    ClockControl::UseFixedStep(1.0 / 60, 0);
    SceneObject& drum = SceneObject::Create("drum");
    drum.SetScale({0.01f, 0.01f, 1});
    drum.Add<FixedShape>().SetPoints({{-200, 300}, {-200, 0}, {-100, -100}, {100, -100}, {200, 0}, {200, 300}});
    std::vector<FallingBody*> balls;
    for (int i = 0; i < 10; ++i) {
        SceneObject& ball = SceneObject::Create("ball", &drum);
        // The balls start overlapping: ball 0 at (-100, 100) and ball 1 at (-63, 105) are about 37
        // apart, although two radii make 60.
        ball.SetLocalPosition({static_cast<float>(i * 37 % 200 - 100), 100 + static_cast<float>(i) * 5});
        balls.push_back(&ball.Add<FallingBody>());
        balls.back()->SetRadius(30);
        balls.back()->SetFrozen(true);
    }
    const Vec3 start = balls[0]->Object().LocalPosition();
    RunFrames(10);
    EXPECT_EQ(balls[0]->Object().LocalPosition(), start);

    for (FallingBody* ball : balls) ball->SetFrozen(false);
    RunFrames(600);
    for (const FallingBody* ball : balls) {
        const Vec3 place = ball->Object().LocalPosition();
        EXPECT_LT(Length(ball->Velocity()), 0.2f);
        // On the floor at -100 a centre rests at -70, so 5 units of sinking are allowed. The
        // limits for walls (170) and pairs (60) are loosened by 5 too.
        EXPECT_GT(place.y, -75);
        EXPECT_LT(std::abs(place.x), 175);
        for (const FallingBody* other : balls) {
            if (other == ball) continue;
            EXPECT_GT(Distance(place, other->Object().LocalPosition()), 55);
        }
    }
}

/// Bodies that are moved onto a free one, as the lottery machine does, must not push it through the floor.
TEST(FallingBody, StaysInsideWhenOthersArePutOnIt) {
    ClockControl::UseFixedStep(1.0 / 60, 0);
    SceneObject& drum = SceneObject::Create("drum");
    drum.SetScale({0.01f, 0.01f, 1});
    drum.Add<FixedShape>().SetPoints({{-200, 0}, {200, 0}});
    std::vector<FallingBody*> balls;
    for (const Vec3 place : {Vec3(0, 31), Vec3(-5, 40), Vec3(0, 45), Vec3(5, 40)}) {
        SceneObject& ball = SceneObject::Create("ball", &drum);
        ball.SetLocalPosition(place);
        balls.push_back(&ball.Add<FallingBody>());
        balls.back()->SetRadius(30);
        // The new ball is already counted here, so the first stays free and the other three are
        // frozen.
        balls.back()->SetFrozen(balls.size() > 1);
    }
    RunFrames(5);
    for (FallingBody* ball : balls) ball->SetFrozen(false);
    RunFrames(60);
    for (const FallingBody* ball : balls) EXPECT_GT(ball->Object().LocalPosition().y, 20);
}

TEST(FixedSteps, TakeTheSameNumberOfStepsAtAnyFrameRate) {
    struct Case {
        float seconds;
        int frames, steps;
    };
    // The first three cases split one second differently. The last is a single frame of 5 s, where
    // the count must stop at kMost.
    for (const auto& [seconds, frames, expected] :
         {Case{1.0f / 60, 60, 60}, Case{1.0f / 30, 30, 60}, Case{1.0f / 144, 144, 60}, Case{5, 1, FixedSteps::kMost}}) {
        FixedSteps steps;
        int sum = 0;
        for (int i = 0; i < frames; ++i) sum += steps.Take(seconds);
        EXPECT_NEAR(sum, expected, 1) << seconds;
    }
    FixedSteps steady;
    // Merely adding up the times would give no step in the first frame, since 0.97 of a step is
    // not a whole one.
    for (int i = 0; i < 1000; ++i) EXPECT_EQ(steady.Take((i % 2 == 0 ? 0.97f : 1.03f) / 60), 1) << "nearly even frames";
}
