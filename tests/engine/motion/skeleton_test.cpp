/*
 * Tests a skeleton of named parts that plays keyed animations on numbered tracks. The fixture
 * loads a figure of two parts and writes events and finished animations into one log, so the tests
 * can check their common order. They advance the skeleton by hand or by frames and compare the log
 * and the place of the hand, which depends on both parts. Further tests cover an object pinned to
 * a part, the messages for malformed plans, and the plans in the content folder.
 */
#include "engine/motion/skeleton.h"

#include <gmock/gmock.h>

#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/draw/picture.h"
#include "engine/motion/bone_pin.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Keys are added to the setup pose. At rest the arm stands at (0, 20) turned by 90 degrees, so the
// hand, 10 pixels along it, is at (0, 30). At the start of "push" the arm turns to 90 - 90 = 0
// degrees and the hand moves out to 10 + 10 = 20 pixels, which gives (20, 20). The events of
// "wave" are deliberately out of order.
constexpr auto kFigure = R"({
  "parts": [{"name": "hand", "on": "arm", "at": [10, 0]},  // its parent follows in the list
            {"name": "arm", "at": [0, 20], "angle": 90}],
  "animations": {
    "wave": {"length": 1, "events": [[0.75, "late"], [0, "start"], [0.25, "shoot"]],
             "move": {"arm": {"angle": [[0, 0, "Linear"], [1, -90]]}}},
    "push": {"move": {"hand": {"at": [[0, 10, 0, "Linear"], [0.5, 30, 0]]}, "arm": {"angle": [[0, -90]]}}}
  }})";

class SkeletonTest : public testing::Test {
protected:
    SkeletonTest() : skeleton(SceneObject::Create("figure").Add<Skeleton>()) {
        skeleton.SetPlan(SkeletonPlan::Read(kFigure));
        skeleton.happened.Add([this](const std::string& name) { log.push_back(name); });
        // The exclamation mark tells the end of an animation from an event in the shared log.
        skeleton.completed.Add([this](const std::string& name) { log.push_back(name + "!"); });
    }
    /// Returns the position of the hand in pixels.
    Vec2 Hand() const { return skeleton.PlaceOf("hand").t.XY() * 100; }
    // The places come from rotations, whose sines and cosines are rounded, so they are compared
    // with a tolerance.
    static void ExpectNear(Vec2 place, Vec2 expected) {
        EXPECT_NEAR(place.x, expected.x, 1e-3f);
        EXPECT_NEAR(place.y, expected.y, 1e-3f);
    }

    Skeleton& skeleton;
    std::vector<std::string> log;
};

TEST_F(SkeletonTest, AnimationDataCanBeReadWithoutPlaying) {
    const SkeletonPlan& plan = *skeleton.Plan();
    ASSERT_EQ(plan.Animations().size(), 2u);
    EXPECT_EQ(plan.Animations()[0].name, "wave");
    // The reader sorts events by time: "shoot" at 0.25 comes second, although it is written last.
    EXPECT_EQ(plan.Animations()[0].events[1].name, "shoot");
    // Without a `length` the last key decides, here the one at 0.5 seconds.
    EXPECT_EQ(plan.LengthOf("push"), 0.5f);
    EXPECT_EQ(plan.LengthOf("dance"), 0);
}

TEST_F(SkeletonTest, ReportsEventsAndTheEndOfEachLoop) {
    skeleton.Play(0, "wave", true);
    skeleton.Advance(0.25f);
    // Events at time 0 and exactly at the end of the step are both included.
    EXPECT_THAT(log, ElementsAre("start", "shoot"));
    skeleton.Advance(2);
    EXPECT_THAT(log,
                ElementsAre("start", "shoot", "late", "wave!", "start", "shoot", "late", "wave!", "start", "shoot"));
    // The track time runs on across loops instead of wrapping at the length of 1.
    EXPECT_EQ(skeleton.TrackTime(0), 2.25f);
    EXPECT_EQ(skeleton.TrackEnd(0), 1);

    log.clear();
    skeleton.Play(0, "wave", false);
    // Jumping ahead skips "start" and "shoot" without reporting them; the second long step below
    // shows that the end is reported once.
    skeleton.SetTrackTime(0, 0.5f);
    skeleton.Advance(9);
    skeleton.Advance(9);
    EXPECT_THAT(log, ElementsAre("late", "wave!"));
    EXPECT_EQ(skeleton.PlayingOn(0), "wave");
    ExpectNear(Hand(), {10, 20});  // keeps the last pose
}

TEST_F(SkeletonTest, ReportsNoEventsOfReplacedOrClearedAnimations) {
    skeleton.SetMixTime(0.5f);
    skeleton.Play(0, "wave", false);
    skeleton.happened.Add([&](const std::string& name) {
        if (name == "shoot") skeleton.Play(0, "push", false);
    });
    skeleton.Advance(5);
    // "late" and "wave!" are missing because the handler replaced "wave" in the middle of the
    // step. "push!" is missing too: the replacement does not use up the rest of the 5 seconds.
    EXPECT_THAT(log, ElementsAre("start", "shoot"));
    skeleton.Advance(0.25f);
    skeleton.ClearTracks();
    skeleton.Advance(5);
    EXPECT_THAT(log, ElementsAre("start", "shoot"));
    EXPECT_EQ(skeleton.PlayingOn(0), "");
}

TEST_F(SkeletonTest, AnEventHandlerCanStartAnotherTrack) {
    skeleton.Play(0, "wave", false);
    skeleton.happened.Add([&](const std::string& name) {
        if (name == "shoot") skeleton.Play(5, "push", false);
    });
    skeleton.Advance(1);
    // Track 5 is still reached within the same `Advance`, after track 0, and gets enough time for
    // the 0.5 seconds of "push".
    EXPECT_THAT(log, ElementsAre("start", "shoot", "late", "wave!", "push!"));
}

TEST_F(SkeletonTest, AnEventHandlerCanDestroyTheSkeleton) {
    ClockControl::UseFixedStep(0.1, 0);
    skeleton.Play(0, "wave", false);
    skeleton.Play(1, "push", false);
    // From this call on, the fixture's `skeleton` refers to a destroyed component, so the test may
    // look at the log but not at the skeleton.
    skeleton.happened.Add([&](const std::string&) { skeleton.Object().DestroyNow(); });
    // Three frames of 0.1 seconds pass 0.25, where "shoot" would be reported if the skeleton still
    // ran.
    for (int frames = 0; frames < 3; ++frames) RunFrame();
    EXPECT_THAT(log, ElementsAre("start"));
}

TEST_F(SkeletonTest, LaterTracksOverrideEarlierOnesAndAnimationsMix) {
    ExpectNear(Hand(), {0, 30});
    skeleton.Play(0, "wave", true);
    skeleton.Advance(0.5f);
    const float part = 10 * std::sqrt(0.5f);
    // Half of the turn leaves the arm at 45 degrees, so the 10 pixels split evenly between x and
    // y.
    ExpectNear(Hand(), {part, 20 + part});
    skeleton.Play(1, "push", false);
    // The pose follows from `Play` itself, without a step. "push" replaces the arm's 45 degrees by
    // 0 instead of adding to them.
    ExpectNear(Hand(), {20, 20});
    skeleton.ClearTrack(1);
    skeleton.ClearTrack(0);
    ExpectNear(Hand(), {20, 20});  // clearing the tracks does not change the pose
    skeleton.SetToSetupPose();
    ExpectNear(Hand(), {0, 30});

    skeleton.SetMixTime(0.5f);
    skeleton.Play(0, "wave", true);
    skeleton.Play(0, "push", false);
    ExpectNear(Hand(), {0, 30});
    // halfway from "wave" to "push": the arm has made half of the turn, and the hand's distance from the joint is the
    // mean of 10 and 30 pixels
    skeleton.Advance(0.25f);
    // The replaced "wave" stays at the pose it had when "push" began. If it ran on, its arm would
    // be at 67.5 degrees and the mixture at 33.75 instead of 45.
    const float mixed = (10 + 30) / 2.0f * std::sqrt(0.5f);
    ExpectNear(Hand(), {mixed, 20 + mixed});
    skeleton.Advance(0.25f);
    ExpectNear(Hand(), {40, 20});
}

TEST_F(SkeletonTest, RestartsOnlyWithOtherDataOrOnRequest) {
    skeleton.Play(0, "wave", true);
    skeleton.Advance(0.5f);
    // Setting the plan that is already in use must not reset the tracks.
    skeleton.SetPlan(skeleton.Plan());
    EXPECT_EQ(skeleton.TrackTime(0), 0.5f);
    skeleton.Play(0, "dance", true);
    EXPECT_EQ(skeleton.PlayingOn(0), "wave");
    skeleton.Initialize();
    EXPECT_EQ(skeleton.PlayingOn(0), "");
    ExpectNear(Hand(), {0, 30});

    skeleton.Object().SetActive(false);
    skeleton.Play(0, "push", true);
    // Activating the object must keep the track that was started while it was inactive.
    skeleton.Object().SetActive(true);
    EXPECT_EQ(skeleton.PlayingOn(0), "push");
}

TEST_F(SkeletonTest, CarriesPinnedObjects) {
    skeleton.Object().SetPosition({5, 5});
    skeleton.Play(0, "push", false);
    BonePin& pin = SceneObject::Create("flower").Add<BonePin>();
    pin.skeleton = &skeleton;
    pin.part = "arm";
    // No frame runs here, so the test makes the pin follow by calling its step directly.
    pin.LateStep(0);
    // The arm lies 20 pixels, or 0.2 units, above the figure. Its angle is 0 because "push" takes
    // away the 90 degrees of the setup pose.
    EXPECT_EQ(pin.Object().Position(), Vec3(5, 5.2f));
    EXPECT_NEAR(pin.Object().Angle(), 0, 1e-3f);
}

TEST(SkeletonPlan, ErrorsGiveTheReason) {
    const std::pair<const char*, const char*> cases[] = {
        {"{", "line 1"},
        {"[]", "parts"},
        {R"({"parts": [{"name": "a"}, {"name": "a"}]})", "name of its own"},
        {R"({"parts": [{"name": "a", "on": "b"}, {"name": "b", "on": "a"}]})", "ring"},
        {R"({"parts": [{"name": "a", "on": "x"}]})", "no part \"x\""},
        {R"({"parts": [{"name": "a", "at": [1, 2, 3]}]})", "numbers fit"},
        {R"({"parts": [{"name": "a", "at": [1e30, 2]}]})", "number is expected"},
        {R"({"parts": [{"name": "a"}], "animations": {"w": {"move": {"a": {"angle": []}}}}})", "\"w\": \"angle\""},
        {R"({"parts": [{"name": "a"}], "animations": {"w": {"move": {"a": {"angle": [[0, 1, "Odd"]]}}}}})", "Odd"},
        {R"({"parts": [{"name": "a"}], "animations": {"w": {"move": {"b": {}}}}})", "no part \"b\""},
        {R"({"parts": [{"name": "a"}], "animations": {"w": {"events": [[-1, "x"]]}}})", "hour"},
    };
    for (const auto& [text, reason] : cases) {
        try {
            // Reaching the next line means the text was accepted. An exception of another type
            // leaves the loop and fails the whole test.
            SkeletonPlan::Read(text);
            ADD_FAILURE() << text;
        } catch (const BadJson& error) {
            EXPECT_THAT(error.what(), HasSubstr(reason)) << text;
        }
    }
}

TEST(SkeletonPlan, AllPicturesOfTheGamesPlansExist) {
    Folders::content = SOURCE_DIR "/content";
    const auto plans = LoadFolder("skeletons", typeid(SkeletonPlan));
    // Without this check an empty folder would let the loop pass without testing anything.
    ASSERT_FALSE(plans.empty());
    for (const AssetPtr& asset : plans) {
        const auto& plan = dynamic_cast<const SkeletonPlan&>(*asset);
        for (int i = 0; i < plan.Pictures().Count(); ++i) EXPECT_TRUE(plan.Pictures().Get(i)) << plan.Name();
        EXPECT_FALSE(plan.Animations().empty()) << plan.Name();
        for (const KeyedAnimation& played : plan.Animations()) EXPECT_GT(played.length, 0) << played.name;
    }
    // Catches problems that loading reported to the log instead of throwing.
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre());
}

}  // namespace
