/*
 * Tests tweens, sequences of tweens, easing curves and a smoothing function. Tweens are created by
 * free functions and run independently of the handles these return; the tests advance them through
 * `StepTweens` and compare values, object poses or logs of the actions that ran. The sequence
 * tests share a fixture that stamps each log entry with the time in eighths of a second. The group
 * tests find, pause, complete or kill tweens together, and also change the set of tweens from
 * within their own actions.
 */
#include "engine/motion/tween.h"

#include <gmock/gmock.h>

#include "engine/motion/curve.h"
#include "engine/motion/lasting.h"
#include "engine/scene/object.h"
#include "engine/text/label.h"
#include "engine/ui/canvas.h"
#include "engine/ui/rectangle.h"

namespace {

using testing::ElementsAre;
using testing::FloatNear;

// Moves the scaled and the unscaled clock by the same amount, so it does not matter here which one
// a tween uses.
void Step(float seconds) {
    StepTweens(seconds, seconds);
}

// A power of two, so that sums of steps are exact.
constexpr float kStep = 0.25f;

struct LoopCase {
    const char* name;
    int loops;
    LoopType type;
    /// the expected value after each step of a linear tween that runs from 0 to 8 in one second
    std::vector<float> values;

    // GoogleTest finds this by argument-dependent lookup and prints the name of a failing case
    // instead of its raw bytes.
    friend void PrintTo(const LoopCase& c, std::ostream* out) { *out << c.name; }
};

class Loops : public testing::TestWithParam<LoopCase> {};

// Runs a case for as many quarter-second steps as it lists values. A finite case lists all its
// loops, four values each, so its tween has just ended afterwards; the endless one must still be
// alive.
TEST_P(Loops, ProduceTheExpectedValues) {
    const LoopCase& c = GetParam();
    std::vector<float> values;
    Tween tween = TweenValue(0.0f, 8.0f, 1, [&](float v) { values.push_back(v); });
    tween.SetEase(Ease::Linear).SetLoops(c.loops, c.type);
    for (std::size_t i = 0; i < c.values.size(); ++i) Step(kStep);
    EXPECT_EQ(values, c.values);
    EXPECT_EQ(tween.IsAlive(), c.loops < 0);
}

// At the border of two loops `Restart` already shows the start of the next one, so "Again" has 0
// as its fourth value and reaches 8 only at the very end. `Yoyo` shows 8 there and turns round,
// while `Incremental` goes on from 8 to 16.
INSTANTIATE_TEST_SUITE_P(All, Loops,
                         testing::Values(LoopCase{"Once", 1, LoopType::Restart, {2, 4, 6, 8}},
                                         LoopCase{"Again", 2, LoopType::Restart, {2, 4, 6, 0, 2, 4, 6, 8}},
                                         LoopCase{"Yoyo", 2, LoopType::Yoyo, {2, 4, 6, 8, 6, 4, 2, 0}},
                                         LoopCase{"Further", 2, LoopType::Incremental, {2, 4, 6, 8, 10, 12, 14, 16}},
                                         LoopCase{"Endless", -1, LoopType::Yoyo, {2, 4, 6, 8, 6, 4, 2, 0, 2, 4}}),
                         [](const auto& info) { return info.param.name; });

TEST(Tween, ReadsItsStartValueOnceAfterTheDelay) {
    SceneObject& object = SceneObject::Create("object");
    Tween tween = TweenLocalPosition(object, Axis::X, 8, 1).SetEase(Ease::Linear).SetDelay(0.5f).SetLoops(2);
    // Set after the tween was created but before the delay is over. The 100 must leave no trace,
    // since the start value is read later, when x is 4.
    object.SetLocalPosition({100, 7});
    Step(0.25f);
    EXPECT_EQ(object.LocalPosition(), Vec3(100, 7));
    object.SetLocalPosition({4, 7});
    // Of the 0.75 seconds so far, 0.5 were delay. A quarter of the way from 4 to 8 is 5.
    Step(0.5f);  // a quarter of the tween has passed
    EXPECT_EQ(object.LocalPosition(), Vec3(5, 7));
    Step(0.5f);
    EXPECT_EQ(object.LocalPosition(), Vec3(7, 7));
    EXPECT_EQ(tween.Fraction(), 0.75f);
    // Crosses into the second loop by 0.25 seconds. It starts from 4 again and without a new
    // delay, hence 5.
    Step(0.5f);
    EXPECT_EQ(object.LocalPosition(), Vec3(5, 7));
    // Puts the object back to the start value at once and, as the next step shows, waits for the
    // delay again.
    tween.Restart();
    EXPECT_EQ(object.LocalPosition(), Vec3(4, 7));
    Step(0.25f);
    EXPECT_EQ(object.LocalPosition(), Vec3(4, 7));
}

TEST(Tween, TheLatestOfSeveralWins) {
    SceneObject& object = SceneObject::Create("object");
    TweenScale(object, 3, 1);
    // Both tweens write y. They are applied in the order of their creation, so this one has the
    // last word on y, while x and z stay with the first.
    TweenScale(object, Axis::Y, 9, 1).From(5).SetEase(Ease::Linear);
    Step(0.5f);
    // The first tween has the default ease, which is at 0.75 after half of the time: 1 + 2 * 0.75
    // = 2.5. The linear one is halfway from 5 to 9.
    EXPECT_EQ(object.LocalScale(), Vec3(2.5f, 7, 2.5f));
    Step(0.5f);
    EXPECT_EQ(object.LocalScale(), Vec3(3, 9, 3));
}

TEST(Tween, OfNoLengthEndsAtItsFirstUpdateAndRunsAllActions) {
    std::string log;
    Tween tween = TweenValue(5, 7, 0, [&](int value) { log += std::to_string(value); });
    tween.OnStart([&] { log += " start "; });
    tween.OnUpdate([&] { log += " update"; });
    // The expected text is " complete": a tween already counts as ended while its completion
    // action runs.
    tween.OnComplete([&] { log += tween.IsAlive() ? " alive" : " complete"; });
    tween.OnKill([&] { log += " kill"; });
    EXPECT_EQ(log, "");
    Step(0.001f);
    EXPECT_EQ(log, " start 7 update complete kill");
    // Calls on the handle of an ended tween do nothing, so the log stays the same.
    tween.Complete();
    tween.Restart();
    Step(1);
    EXPECT_EQ(log, " start 7 update complete kill");
    // Several loops of no length must also end in one update rather than go on without making
    // progress.
    Tween three = TweenValue(0, 1, 0, [](int) {}).SetLoops(3);
    Step(0.001f);
    EXPECT_FALSE(three.IsAlive());
}

TEST(Tween, RunsOnTheChosenClock) {
    int values = 0;
    TweenValue(0, 1, 1, [&](int) { ++values; });
    Tween real = TweenValue(0, 1, 1, [](int) {}).SetUnscaled();
    // The first argument drives ordinary tweens, the second those with `SetUnscaled`. With a step
    // of 0 the ordinary tween does not even call its setter.
    StepTweens(0, 0.5f);
    EXPECT_EQ(values, 0);
    EXPECT_EQ(real.Fraction(), 0.5f);
}

TEST(Tween, LengthFollowsFromTheSpeed) {
    SceneObject& object = SceneObject::Create("object");
    // With `SetSpeedBased` the third argument is units per second. The way to (6, 8) is 10 units
    // long, so at speed 5 it takes 2 seconds.
    TweenPosition(object, {6, 8}, 5).SetSpeedBased().SetEase(Ease::Linear);
    float value = 0;
    // Falling values work alike: 8 units at speed 4 also take 2 seconds, and the value is 6 after
    // the first.
    Tween number = TweenValue(10.0f, 2.0f, 4, [&](float v) { value = v; }).SetSpeedBased().SetEase(Ease::Linear);
    Step(1);
    EXPECT_EQ(object.Position(), Vec3(3, 4));
    EXPECT_EQ(value, 6);
    Step(1);
    EXPECT_EQ(value, 2);
    EXPECT_FALSE(number.IsAlive());
}

struct EndCase {
    const char* name;
    int loops;
    LoopType type;
    float end;
};

// `Complete` jumps to where the last loop would end: four yoyo loops finish back at 0, three
// incremental ones at 3 * 8 = 24. An endless tween has no last loop; it ends at 8 with `Restart`
// and back at its start with `Yoyo`, even when stopped on the way out.
TEST(Tween, JumpsToItsEndWhenCompleted) {
    for (const EndCase& c :
         {EndCase{"once", 1, LoopType::Restart, 8}, EndCase{"twice there and back", 4, LoopType::Yoyo, 0},
          EndCase{"three times further", 3, LoopType::Incremental, 24}, EndCase{"endless", -1, LoopType::Restart, 8},
          EndCase{"endless there and back", -1, LoopType::Yoyo, 0}}) {
        float value = -1;
        bool completed = false;
        Tween tween = TweenValue(0.0f, 8.0f, 1, [&](float v) { value = v; }).SetLoops(c.loops, c.type);
        tween.OnComplete([&] { completed = true; });
        Step(0.5f);
        tween.Complete();
        EXPECT_EQ(value, c.end) << c.name;
        EXPECT_TRUE(completed) << c.name;
    }
}

// `Fast` takes the short way, 20 degrees from 350 through 0 to 10. `FastBeyond360` keeps full
// turns, so -720 is two turns back. The two adding modes treat the value as a change: 90 - 360 =
// -270, and 90 + 20 = 110.
TEST(Tween, SupportsFourModesOfRotation) {
    struct Case {
        RotateMode mode;
        float from, to, half, end;
    };
    for (const Case& c :
         {Case{RotateMode::Fast, 350, 10, 0, 10}, Case{RotateMode::FastBeyond360, 0, -720, -360, -720},
          Case{RotateMode::LocalAxisAdd, 90, -360, -90, -270}, Case{RotateMode::WorldAxisAdd, 90, 20, 100, 110}}) {
        SceneObject& object = SceneObject::Create("object");
        object.SetLocalAngles({0, 0, c.from});
        TweenAngles(object, {0, 0, c.to}, 1, c.mode).SetEase(Ease::Linear);
        Step(0.5f);
        EXPECT_EQ(object.LocalAngles().z, c.half);
        Step(0.5f);
        EXPECT_EQ(object.LocalAngles().z, c.end);
    }
}

TEST(Tween, ShakesAndReturnsToTheStart) {
    SceneObject& object = SceneObject::Create("object");
    object.SetLocalPosition({3, 4, 5});
    TweenShake(object, {2, 2}, 1, {.vibrato = 8, .randomness = 0});
    float widest = 0;
    // Stops one step short of the end, because the last step has to land exactly on the start
    // position. Steps of 1/32 add up to 1 without rounding.
    for (int i = 0; i < 31; ++i) {
        Step(1.0f / 32);
        const float away = Distance(object.LocalPosition(), Vec3(3, 4, 5));
        widest = std::max(widest, away);
        // The allowed distance shrinks from about 2 in the first step to about 0.5 in the last of
        // the loop, so a shake that does not fade fails.
        EXPECT_LE(away, 2.01f * (1 - static_cast<float>(i) / 40));
    }
    // Without this check a tween that does not move the object at all would pass.
    EXPECT_GT(widest, 1);
    Step(1.0f / 32);
    EXPECT_EQ(object.LocalPosition(), Vec3(3, 4, 5));
}

TEST(Tween, FollowsAPathAtAnEvenSpeedThroughItsPoints) {
    SceneObject& object = SceneObject::Create("object");
    const Vec3 points[] = {{0, 0}, {0, 3}, {4, 3}};  // the first point is the object's position
    TweenPath(object, points, 1).SetEase(Ease::Linear);
    // Starts at the origin, where the object stands, so the first distance is measured correctly.
    Vec3 last;
    float nearest = 9, shortest = 9, longest = 0;
    for (int i = 0; i < 32; ++i) {
        Step(1.0f / 32);
        const float way = Distance(last, object.Position());
        shortest = std::min(shortest, way), longest = std::max(longest, way);
        last = object.Position();
        nearest = std::min(nearest, Distance(last, points[1]));
    }
    // A path through the three points is at least 3 + 4 = 7 units long, so the 32 samples lie 0.22
    // or more apart. The corner can fall between two of them and is therefore not met exactly.
    EXPECT_LT(nearest, 0.2f);
    EXPECT_LT(longest, shortest * 1.2f);
    EXPECT_EQ(last, points[2]);
}

TEST(Tween, TypesATextWithoutItsMarkup) {
    Label& label = SceneObject::Create("label").Add<Label>();
    TweenText(label, "<color=#ff0000>Hello</color> you", 1);
    Step(0.5f);
    EXPECT_EQ(label.CharacterCount(), 9);
    // The tags do not count, which leaves the nine characters of "Hello you". Half of them is 4.5,
    // rounded down to 4.
    EXPECT_EQ(label.VisibleCount(), 4);
    Step(0.5f);
    // At the end the count is set to -1, not to 9.
    EXPECT_EQ(label.VisibleCount(), -1);
}

// --- sequences

class SequenceTest : public testing::Test {
protected:
    /// A tween that logs its start and its end.
    Tween Part(const char* name, float seconds) {
        // The value itself is of no interest; the tween exists for its length and its two log
        // entries.
        Tween tween = TweenValue(0.0f, 1.0f, seconds, [](float) {});
        // Copies the pointer `name`, not the text, so callers have to pass a string that outlives
        // the tween, such as a literal.
        tween.OnStart([=, this] { Log(name + std::string("+")); });
        return tween.OnComplete([=, this] { Log(name + std::string("-")); });
    }
    // `now` moves in eighths, which a float holds exactly, so the cast cuts nothing off.
    void Log(const std::string& event) { log.push_back(std::to_string(static_cast<int>(now * 8)) + event); }
    void Run(float seconds) {
        for (const float end = now + seconds; now < end;) {
            // Comes before the step, so that actions log the time at which their frame ends.
            now += 0.125f;
            Step(0.125f);
        }
    }

    float now = 0;
    std::vector<std::string> log;  ///< for example "6b-": after 6 eighths of a second, b ended
};

TEST_F(SequenceTest, StartsItsItemsAtTheirTimes) {
    Sequence sequence = Sequence::Start();
    // `Join` starts an item together with the one before it: b shares a's start and, with its
    // delay, runs from 0.25 to 0.75. c follows a at 1.
    sequence.Append(Part("a", 1)).Join(Part("b", 0.5f).SetDelay(0.25f)).Append(Part("c", 0.25f));
    // The wait counts as an item of its own from 1.25 to 1.75, so d starts with it at 1.25. The
    // call comes after the wait, at 1.75, which is logged as 14.
    sequence.Wait(0.5f).Join(Part("d", 0.25f)).Call([&] { Log("call"); });
    // `Insert` and `CallAt` take times from the start of the sequence and do not move the other
    // items.
    sequence.Insert(0.5f, Part("e", 0.25f)).CallAt(0.75f, [&] { Log("at"); });
    sequence.OnComplete([&] { Log("end"); });
    Run(3);
    // Each tween starts in the first frame that ends at or after its start time.
    EXPECT_THAT(log, ElementsAre("1a+", "2b+", "4e+", "6b-", "6e-", "6at", "8a-", "8c+", "10c-", "10d+", "12d-",
                                 "14call", "14end"));
    EXPECT_FALSE(sequence.IsAlive());
}

TEST_F(SequenceTest, ADelayPostponesAllItems) {
    Sequence sequence = Sequence::Start();
    // The delay is set between two appends and still moves b, which then runs from 1.5 to 2
    // seconds.
    sequence.Append(Part("a", 0.5f)).SetDelay(1);
    sequence.Append(Part("b", 0.5f));
    Run(3);
    EXPECT_THAT(log, ElementsAre("8a+", "12a-", "12b+", "16b-"));
}

TEST_F(SequenceTest, ALoopResetsTweensAndRepeatsWaitsAndActions) {
    SceneObject& object = SceneObject::Create("object");
    std::vector<float> xs;
    Sequence sequence = Sequence::Start();
    // One loop takes 0.5 + 0.25 + 0.25 = 1 second, so four steps make a loop.
    sequence.Append(TweenLocalPosition(object, Axis::X, 4, 0.5f).SetEase(Ease::Linear)).Wait(0.25f);
    // The -1 marks in the list of positions when the action ran.
    sequence.Call([&] { xs.push_back(-1); })
        .Append(TweenLocalPosition(object, Axis::X, 6, 0.25f).SetEase(Ease::Linear));
    sequence.SetLoops(2);
    for (int i = 0; i < 8; ++i) Step(0.25f), xs.push_back(object.LocalPosition().x);
    // In the fourth step the first loop ends at 6, but the second begins at once and resets x to
    // 0, so the 6 shows up only after the last loop.
    EXPECT_THAT(xs, ElementsAre(2, 4, -1, 4, 0, 2, 4, -1, 4, 6));
    EXPECT_FALSE(sequence.IsAlive());
}

TEST_F(SequenceTest, CanPlayBackwardsAndWithAnEase) {
    SceneObject& object = SceneObject::Create("object");
    std::vector<float> xs;
    Sequence sequence = Sequence::Start();
    sequence.Append(TweenLocalPosition(object, Axis::X, 4, 0.5f).SetEase(Ease::Linear));
    sequence.Append(TweenLocalPosition(object, Axis::X, 16, 0.5f).SetEase(Ease::Linear));
    // The ease bends the time of the whole sequence, not of single tweens. After 0.75 seconds the
    // sequence stands at 0.75 * 0.75 = 0.5625, an eighth into the second tween: 4 + 12 / 8 = 5.5.
    sequence.SetLoops(-1, LoopType::Yoyo).SetEase(Ease::InQuad);
    for (int i = 0; i < 10; ++i) Step(0.25f), xs.push_back(object.LocalPosition().x);
    EXPECT_THAT(xs, ElementsAre(0.5f, 2, 5.5f, 16, 5.5f, 2, 0.5f, 0, 0.5f, 2));
    // An endless yoyo ends at its start, so both tweens have to be undone.
    sequence.Complete();
    EXPECT_EQ(object.LocalPosition().x, 0);
}

TEST_F(SequenceTest, CanContainSequences) {
    Sequence inner = Sequence::Start();
    // With its wait one loop takes 0.5 seconds and two take 1, so b starts at 1.
    inner.Append(Part("a", 0.25f)).Wait(0.25f).SetLoops(2);
    Sequence outer = Sequence::Start();
    outer.Append(inner).Append(Part("b", 0.25f));
    outer.Append(inner);  // ignored, since it already belongs to a sequence
    Run(2);
    // "a-" is logged in both loops but "a+" just once: the start action does not run again when a
    // loop repeats.
    EXPECT_THAT(log, ElementsAre("1a+", "2a-", "6a-", "8b+", "10b-"));
}

TEST_F(SequenceTest, EndsWithItsLastTween) {
    Tween first = Part("a", 1), second = Part("b", 1);
    Sequence sequence = Sequence::Start();
    sequence.Append(first).Append(second).Call([&] { Log("never"); });
    sequence.OnComplete([&] { Log("never"); }).OnKill([&] { Log("killed"); });
    Run(0.25f);
    first.Pause();  // has no effect: only the sequence controls its tweens
    EXPECT_TRUE(first.IsPlaying());
    first.Kill();
    // The sequence goes on as long as one of its tweens is alive.
    EXPECT_TRUE(sequence.IsAlive());
    second.Kill();
    EXPECT_FALSE(sequence.IsAlive());
    Run(3);
    // Killing the last tween kills the sequence with it. Its kill action runs, but the pending
    // call and the completion action do not.
    EXPECT_THAT(log, ElementsAre("1a+", "2killed"));
}

TEST_F(SequenceTest, RunsWithoutAnyTween) {
    // Having no tween from the beginning is different from losing the last one: the waits and
    // calls still run to their end.
    Sequence::Start().Wait(0.5f).Call([&] { Log("call"); }).OnComplete([&] { Log("end"); });
    Run(1);
    EXPECT_THAT(log, ElementsAre("4call", "4end"));
}

// --- targets and groups

TEST(Tweens, AreFoundByTheirTarget) {
    SceneObject& object = SceneObject::Create("object");
    SceneObject& other = SceneObject::Create("other");
    int completed = 0, killed = 0;
    // Counts both ways of ending and hands the tween back, so that it can be set up further or put
    // into a sequence.
    const auto watch = [&](Tween tween) { return tween.OnComplete([&] { ++completed; }).OnKill([&] { ++killed; }); };
    EXPECT_FALSE(IsTweening(object));
    // Paused on purpose: `CompleteTweens` has to reach it all the same.
    watch(TweenScale(object, 2, 1)).Pause();
    // A value tween belongs to no object by itself, so its target is set explicitly.
    watch(TweenValue(0, 1, 1, [](int) {})).SetTarget(object);
    Sequence::Start().Append(watch(TweenPosition(object, {1, 1}, 1))).Append(watch(TweenPosition(other, {1, 1}, 1)));
    EXPECT_TRUE(IsTweening(object));
    CompleteTweens(object);
    EXPECT_EQ(completed, 2);  // the object's third tween belongs to a sequence, so it is not completed
    EXPECT_EQ(object.LocalScale(), Vec3(2, 2, 2));
    EXPECT_TRUE(IsTweening(object));
    KillTweens(object);
    EXPECT_FALSE(IsTweening(object));
    // Killing works inside a sequence too, but takes just the tweens of this object; the sequence
    // lives on with the other one.
    EXPECT_TRUE(IsTweening(other));
    EXPECT_EQ(completed, 2);
    // The two completed tweens ran their kill action as well, and the third is the one killed
    // within the sequence.
    EXPECT_EQ(killed, 3);
}

TEST(Tweens, ARectangleCountsAsItsObject) {
    SceneObject& window = SceneObject::Create("window");
    window.Add<Canvas>();
    Rectangle& panel = SceneObject::Create("panel", &window).Add<Rectangle>();
    panel.SetAnchoredPosition({10, 20});
    TweenAnchored(panel, Axis::Y, 40, 1).SetEase(Ease::Linear);
    TweenSize(panel, {300, 100}, 1).SetEase(Ease::Linear);
    Step(0.5f);
    EXPECT_EQ(panel.AnchoredPosition(), Vec2(10, 30));
    // The rectangle starts at 100 by 100, so halfway to (300, 100) the width is 200.
    EXPECT_EQ(panel.Size(), Vec2(200, 100));
    EXPECT_TRUE(IsTweening(panel));
    // Tweens made for the rectangle are found through its object as well, so either can be used to
    // look for them.
    KillTweens(panel.Object());
    EXPECT_FALSE(IsTweening(panel));
}

TEST(Tweens, EndWithoutActionsWhenTheirTargetIsDestroyed) {
    SceneObject& object = SceneObject::Create("object");
    bool acted = false;
    const auto act = [&] { acted = true; };
    Tween single = TweenScale(object, 2, 1).OnComplete(act).OnKill(act);
    Sequence sequence = Sequence::Start();
    sequence.Append(TweenScale(object, 2, 1).OnKill(act)).Call(act).OnComplete(act).OnKill(act);
    Step(0.25f);
    object.DestroyNow();
    // Holds before any further step: destroying the object ends its tweens at once.
    EXPECT_FALSE(single.IsAlive());
    Step(5);
    single.Complete();
    EXPECT_FALSE(sequence.IsAlive());
    EXPECT_FALSE(acted);
    EXPECT_EQ(CountTweens(), 0);
}

TEST(Tweens, CanBeCreatedAndKilledInActions) {
    SceneObject& object = SceneObject::Create("object");
    SceneObject& doomed = SceneObject::Create("doomed");
    int rounds = 0;
    // Changes the set of tweens while it is being stepped, by killing, destroying and adding. The
    // 100 additions make it grow well beyond its earlier size in the middle of the step.
    std::function<void()> again = [&] {
        EXPECT_FALSE(IsTweening(object));  // the finished tween is no longer counted
        KillAllTweens();
        if (++rounds == 1) doomed.DestroyNow();
        // The last tween carries the action. By then the other 99 have finished in the same step,
        // as the check at the top of the action requires.
        for (int i = 0; i < 100; ++i) TweenScale(object, 2, 0).OnComplete(i == 99 ? again : nullptr);
    };
    TweenScale(doomed, 2, 9);
    Tween first = TweenScale(object, 2, 0).OnComplete(again);
    // With this one, tweens of `doomed` stand both before and after the running one when they are
    // removed.
    TweenScale(doomed, 2, 9);
    Step(0.1f);
    EXPECT_EQ(rounds, 1);  // a tween that was created in an action runs from the next frame on
    for (int i = 0; i < 5; ++i) Step(0.1f);
    EXPECT_EQ(rounds, 6);
    EXPECT_FALSE(first.IsAlive());

    KillAllTweens();
    // The setter captures `own` by reference while it is still being initialised. This works
    // because the setter is not called before the first step.
    Tween own = TweenValue(0, 9, 1, [&](int) { own.Kill(); });
    Tween restarted = TweenValue(0, 9, 0.5f, [](int) {});
    restarted.OnUpdate([&] {
        // Removes the action while it is running. The restart comes in the step in which the tween
        // reaches its end and keeps it alive, so the third step finds it halfway again.
        if (restarted.Fraction() > 0.9f) restarted.OnUpdate(nullptr).Restart();
    });
    Step(0.25f), Step(0.25f), Step(0.25f);
    EXPECT_FALSE(own.IsAlive());
    EXPECT_EQ(restarted.Fraction(), 0.5f);
}

TEST(Tweens, LastingOnesEndOnlyWithTheirTarget) {
    SceneObject& object = SceneObject::Create("object");
    const Tween lasting = MakeLasting(TweenScale(object, 2, 1).SetLoops(-1));
    Sequence line = Sequence::Start();
    // The mark is put on the whole sequence, since its tweens are controlled by it.
    MakeLasting(line.Append(TweenAngles(object, {0, 0, 90}, 1)).SetLoops(-1));
    const Tween passing = TweenScale(object, 3, 1);
    KillAllTweens();
    EXPECT_TRUE(lasting.IsPlaying() && line.IsPlaying());
    EXPECT_FALSE(passing.IsAlive());
    KillTweens(object);
    // The sequence ends because its one tween, aimed at the object, was killed.
    EXPECT_FALSE(lasting.IsAlive() || line.IsAlive());
}

TEST(Tweens, ResumeTogetherExceptThosePausedIndividually) {
    Tween a = TweenValue(0, 1, 1, [](int) {}), b = TweenValue(0, 1, 1, [](int) {});
    a.Pause();
    PauseAllTweens();
    // Created after the pause, so it runs: `PauseAllTweens` affects the tweens that exist when it
    // is called.
    Tween later = TweenValue(0, 1, 1, [](int) {});
    Step(0.5f);
    EXPECT_FALSE(b.IsPlaying());
    EXPECT_EQ(later.Fraction(), 0.5f);
    ResumeAllTweens();
    Step(0.25f);
    // Its own pause outlasts `ResumeAllTweens`, so it has not moved, though it is still alive.
    EXPECT_EQ(a.Fraction(), 0);
    EXPECT_EQ(b.Fraction(), 0.25f);
    EXPECT_TRUE(a.IsAlive());
}

// --- eases and curves

TEST(Ease, CurvesStartAtZeroEndAtOneAndMirror) {
    // Pins the number behind one name, so that an ease inserted before it does not go unnoticed.
    EXPECT_EQ(static_cast<int>(Ease::OutCubic), 9);
    for (const EnumName& name : EaseNames()) {
        const auto ease = static_cast<Ease>(name.value);
        EXPECT_EQ(EaseAt(ease, 0), 0) << name.name;
        EXPECT_EQ(EaseAt(ease, 1), 1) << name.name;
        // Together with the next check this finds curves that hit 0 and 1 exactly but jump there
        // from somewhere else.
        EXPECT_NEAR(EaseAt(ease, 0.999f), 1, 0.05f) << name.name;
        EXPECT_NEAR(EaseAt(ease, 0.001f), 0, 0.05f) << name.name;
        // The remaining checks concern symmetry about the middle, which the one-sided eases do not
        // have.
        if (!name.name.starts_with("InOut")) continue;
        EXPECT_NEAR(EaseAt(ease, 0.5f), 0.5f, 1e-5f) << name.name;
        EXPECT_NEAR(EaseAt(ease, 0.25f) + EaseAt(ease, 0.75f), 1, 1e-5f) << name.name;
    }
    EXPECT_EQ(EaseAt(Ease::OutQuad, 0.5f), 0.75f);
    EXPECT_EQ(EaseAt(Ease::InOutCubic, 0.25f), 0.0625f);
    // `OutBack` overshoots its target, so values above 1 are expected here.
    EXPECT_GT(EaseAt(Ease::OutBack, 0.6f), 1);
    EXPECT_NEAR(EaseAt(Ease::OutBounce, 1 / 2.75f), 1, 1e-5f);
}

TEST(Curve, PassesThroughItsKeys) {
    // A key holds its time, its value, and the slopes before and after it; missing slopes are 0.
    const Curve curve{{{0, 0, 0, 2}, {0.5f, 1}, {1, 0.5f, 1, 1}}};
    EXPECT_EQ(curve.At(-1), 0);
    EXPECT_EQ(curve.At(0.5f), 1);
    // Halfway between the first two keys the mean of the values is 0.5, and the slopes 2 and 0
    // over 0.5 seconds add 0.5 * 2 / 8 = 0.125.
    EXPECT_FLOAT_EQ(curve.At(0.25f), 0.625f);
    // Outside the keys the nearest value holds, although the last key has a slope of 1.
    EXPECT_EQ(curve.At(3), 0.5f);
    EXPECT_EQ(Curve().At(1), 0);
    float value = 0;
    TweenValue(0.0f, 10.0f, 1, [&](float v) { value = v; }).SetEase(curve);
    Step(0.5f);
    EXPECT_EQ(value, 10);
    // The tween before this one is still in its second half and writes `value` in the same step,
    // but the later tween writes after it.
    TweenValue(0.0f, 10.0f, 1, [&](float v) { value = v; }).SetEase(Curve());
    Step(0.5f);
    EXPECT_EQ(value, 5) << "without keys it runs evenly";
}

TEST(SmoothTowards, ApproachesWithoutOvershootingAtAnyFrameRate) {
    float ends[2];
    // Both runs cover one second, in 8 coarse or 64 fine steps.
    for (const int frames : {8, 64}) {
        float value = 0, velocity = 0;
        for (int i = 0; i < frames; ++i) {
            const float before = value;
            // `velocity` is passed by reference and carries the state from one call to the next,
            // so it has to outlive the loop body.
            value = SmoothTowards(value, 10, velocity, 0.5f, 1.0f / static_cast<float>(frames));
            EXPECT_GE(value, before);
            EXPECT_LE(value, 10);
        }
        // The comparison serves as the index: 0 for 8 frames, 1 for 64.
        ends[frames == 64] = value;
    }
    EXPECT_THAT(ends[0], FloatNear(ends[1], 0.01f));
    EXPECT_GT(ends[0], 9);
}

}  // namespace
