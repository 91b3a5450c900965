/*
 * Drives scroll views, toggles and sliders with simulated fingers and wheel steps, then compares
 * positions and the events they report. Input goes through the helpers of WindowScene, and frames
 * run with a fixed time step, so glides and springs can be counted in frames. A scroll view moves
 * its content as soon as input arrives but reports the move in the next frame, which is why its
 * tests run frames before they count events.
 */
#include <gmock/gmock.h>

#include "engine/base/clock.h"
#include "engine/input/simulate.h"
#include "engine/motion/tween.h"
#include "engine/ui/scene_kit.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"
#include "frames.h"

class ControlsTest : public testing::Test, protected WindowScene {
protected:
    // With 50 steps to a second, RunFrames(10) stands for 0.2 seconds.
    void SetUp() override { ClockControl::UseFixedStep(1 / 50.0, 1'600'000'000'000); }
};

// The view is 400 high and its content 1000, so the list scrolls from 0 to 600. The pivot and the
// anchors lie at the top edge, so the content's y is 0 at the top of the list and grows as the
// content moves up.
class ScrollViewTest : public ControlsTest {
protected:
    ScrollViewTest() {
        content.SetPivot({0.5f, 1});
        content.SetAnchors({0, 1}, {1, 1});
        content.SetSizeDelta({0, 1000});
        content.SetAnchoredPosition({});
        scroll.content = &content;
        scroll.moved.Add([this](Vec2 position) { ++events, last = position; });
        RunFrame();
        // Forgets what the first frame may have reported, so each test counts only its own moves.
        events = 0;
    }
    // The order matters: content and scroll are both made from view, and the constructor's body
    // needs all three.
    SceneObject& view = MakeImage("view", top, {200, 400});
    Rectangle& content = MakeBox("content", &view, {});
    ScrollView& scroll = view.Add<ScrollView>();
    int events = 0;
    Vec2 last;
};

TEST_F(ScrollViewTest, FollowsTheFingerAndThenGlidesToAStop) {
    EXPECT_EQ(scroll.NormalizedPosition().y, 1) << "a list begins at its top";
    Press({0, -100});
    for (int y = -90; y <= 0; y += 10) {
        // The first of these moves, from -100 to -91, is long enough to begin the drag. The way
        // from -91 to 0 then gives 91. Two moves before each frame show that events are counted by
        // frame, not by move.
        Move({5, static_cast<float>(y) - 1});
        Move({5, static_cast<float>(y)});
        RunFrame();
    }
    EXPECT_NEAR(scroll.ContentPosition().y, 91, 0.01f) << "counted from where the drag began";
    EXPECT_EQ(scroll.ContentPosition().x, 0);
    EXPECT_EQ(events, 10) << "one for each frame that moved it";
    Release({5, 0});
    RunFrames(10);
    EXPECT_GT(scroll.ContentPosition().y, 110);
    EXPECT_GT(events, 12);
    RunFrames(300);
    events = 0;
    RunFrames(10);
    EXPECT_EQ(events, 0);
    EXPECT_EQ(scroll.Velocity(), Vec2());
}

// One step of the wheel is worth 80, so two steps give 160. Fifty steps would go far beyond 600
// and stop there without springing. Three of the four turns move the list, and each is reported
// once.
TEST_F(ScrollViewTest, FollowsTheWheelUpToItsEnds) {
    const auto turn = [&](Vec2 at, float steps) {
        Simulated::Wheel(Pixel(at), steps);
        RunFrames(2);
        return scroll.ContentPosition().y;
    };
    EXPECT_EQ(turn({300, 0}, -1), 0) << "beside the list";
    EXPECT_EQ(turn({}, -2), 160);
    EXPECT_EQ(turn({}, -50), 600);
    EXPECT_EQ(turn({}, 50), 0);
    EXPECT_EQ(events, 3);
}

TEST_F(ScrollViewTest, SpringsBackFromBeyondItsEnds) {
    Press({0, 0});
    Move({0, -50});
    // The drag began at -50, so the finger pulls 100 beyond the top, but the content follows by
    // less than 90.
    Move({0, -150});
    const float pulled = scroll.ContentPosition().y;
    EXPECT_LT(pulled, -20);
    EXPECT_GT(pulled, -90) << "it resists";
    Release({0, -150});
    RunFrames(100);
    EXPECT_NEAR(scroll.ContentPosition().y, 0, 0.01f);

    scroll.SetContentPosition({0, 900});  // beyond the end, which is at 600
    FrameClock::SetTimeScale(0);          // lists keep scrolling while the game is paused
    RunFrames(100);
    EXPECT_NEAR(scroll.ContentPosition().y, 600, 0.01f);

    Press({0, 0});
    Move({0, 150});
    // The axes change in the middle of the drag, so the release arrives while the list is locked.
    scroll.SetAxes(false, false);  // a list that gets locked no longer follows the finger
    Release({0, 150});
    scroll.SetAxes(false, true);
    RunFrames(100);
    EXPECT_NEAR(scroll.ContentPosition().y, 600, 0.01f);
}

/// Otherwise, the end of the glide would throw the list back.
TEST_F(ScrollViewTest, TheFingerAndTheWheelEndAGlide) {
    // A tween from outside the scroll view, towards the top of the list. Running 60 frames takes
    // 1.2 seconds, longer than the tween's duration of 1, so a tween that was still alive would
    // have reached 0 by then.
    const auto glide = [&] { TweenAnchored(content, Axis::Y, 0, 1); };
    scroll.SetContentPosition({0, 300});
    glide();
    RunFrames(5);
    Press({0, 0});
    Move({0, 100});
    const float dragged = scroll.ContentPosition().y;
    RunFrames(60);
    EXPECT_EQ(scroll.ContentPosition().y, dragged);
    Release({0, 100});
    // Takes away any speed left by the drag, so that only the tween moves the content in the
    // second half.
    scroll.Stop();
    glide();
    RunFrames(5);
    scroll.TurnWheel(-1);
    const float turned = scroll.ContentPosition().y;
    RunFrames(60);
    EXPECT_EQ(scroll.ContentPosition().y, turned);
}

TEST_F(ScrollViewTest, TheScrollBarsHandleFollowsTheMouse) {
    SceneObject& bar = MakeImage("bar", view, {8, 400}, {90, 0});
    scroll.thumb = &MakeBox("thumb", &bar, {});
    RunFrame();
    // The bar covers x from 86 to 94, so these presses miss it by 3 and 4. From 130 to 90 the
    // finger moves 40 down, and 40 * 2.5 = 100. Moving to x = 0 on the way shows that the drag
    // stays with the bar.
    for (const float x : {83.0f, 98.0f}) {  // beside the bar, but near enough
        scroll.SetContentPosition({});
        Press({x, 150});
        Move({x, 130});
        Move({0, 90});
        EXPECT_EQ(scroll.ContentPosition().y, 100) << "the content is 2.5 times as long as the bar";
        RunFrame();
        Release({0, 90});
        RunFrames(10);
        EXPECT_EQ(scroll.ContentPosition().y, 100) << "the list doesn't glide on";
    }
    Press({90, 100});
    Move({90, 80});
    Move({90, -900});
    EXPECT_EQ(scroll.ContentPosition().y, 600) << "the bar has an end";
    Release({90, -900});
    // At 6 beside the bar, the press belongs to the content, which follows the finger down by 40,
    // from 600 to 560. On the bar, the same movement would go towards the end.
    Press({80, 0});
    Move({80, -20});
    Move({80, -60});
    EXPECT_EQ(scroll.ContentPosition().y, 560) << "a drag beside the bar moves the content itself";
}

TEST_F(ScrollViewTest, SidewaysStepsOfTheWheelMoveOnlyHorizontalLists) {
    scroll.TurnWheel(-2);
    scroll.TurnWheel(0, 1);
    EXPECT_EQ(scroll.ContentPosition(), Vec2(0, 160));
    scroll.SetAxes(true, false);
    content.SetSizeDelta({800, 0});
    // The content is now 200 + 800 = 1000 wide. With its middle at 400, its left edge lies on the
    // view's left edge, so the list is at its beginning.
    content.SetAnchoredPosition({400, 0});
    scroll.TurnWheel(0, 2);
    EXPECT_EQ(scroll.ContentPosition().x, 240);
    // Ordinary steps move a horizontal list, too, if it doesn't scroll vertically.
    scroll.TurnWheel(1, 0);
    EXPECT_EQ(scroll.ContentPosition().x, 320);
}

TEST_F(ScrollViewTest, ReportsMovesByCode) {
    Rectangle& thumb = MakeBox("thumb", &MakeImage("bar", view, {5, 400}), {5, 0});
    scroll.thumb = &thumb;
    // Normalized positions count from the end: 0.25 leaves 0.75 * 600 = 450 above the view. The
    // two changes before the frame are reported as one, with the last position.
    scroll.SetNormalizedPosition({0, 0.25f});
    EXPECT_EQ(scroll.ContentPosition().y, 450);
    scroll.SetNormalizedPosition({0, 0.5f});
    EXPECT_EQ(events, 0);
    RunFrame();
    EXPECT_EQ(events, 1);
    EXPECT_EQ(last, Vec2(0, 0.5f));
    // The thumb covers 400 / 1000 = 0.4 of the bar. Half of the remaining 0.6 lies below it, so it
    // reaches from 0.3 to 0.7.
    EXPECT_FLOAT_EQ(thumb.AnchorMin().y, 0.3f);
    EXPECT_FLOAT_EQ(thumb.AnchorMax().y, 0.7f);
    content.SetHeight(100);  // makes the content shorter than the view, so it returns to the top
    RunFrames(100);
    EXPECT_NEAR(scroll.ContentPosition().y, 0, 0.01f);
}

TEST_F(ControlsTest, AToggleReportsOnlyRealChanges) {
    SceneObject& object = MakeImage("toggle", top, {50, 50});
    SceneObject& mark = MakeImage("mark", object, {20, 20});
    auto& toggle = object.Add<Toggle>();
    toggle.mark = mark.Get<Image>();
    std::string told;
    toggle.changed.Add([&](bool on) { told += on ? "on " : "off "; });
    // The toggle starts unchecked, so this changes nothing and isn't reported. Of the two calls
    // with true, only the first is.
    toggle.SetChecked(false);
    toggle.SetChecked(true);
    toggle.SetChecked(true);
    EXPECT_TRUE(mark.Get<Image>()->IsVisible());
    Click({0, 0});
    toggle.SetInteractable(false);
    Click({0, 0});
    EXPECT_EQ(told, "on off ");
    EXPECT_FALSE(mark.Get<Image>()->IsVisible());
}

TEST_F(ControlsTest, ASliderMovesItsPartsAndReportsEachChange) {
    SceneObject& track = MakeImage("track", top, {200, 20});
    Rectangle& handle = MakeBox("handle", &track, {10, 10});
    auto& slider = track.Add<Slider>();
    slider.handle = &handle;
    std::vector<float> told;
    slider.changed.Add([&](float value) { told.push_back(value); });
    slider.SetRange(0, 10);
    slider.SetValue(5);
    slider.SetValue(5);
    EXPECT_EQ(handle.Object().LocalPosition().x, 0);
    // The track reaches from -100 to 100 for values from 0 to 10, so x = 50 means 150 / 20 = 7.5
    // and x = 70 means 8.5. A finger beyond the track gives the end value, 10.
    Press({50, 0});
    Move({70, 0});
    Move({400, 0});
    Release({400, 0});
    EXPECT_THAT(told, testing::Pointwise(testing::FloatNear(0.001f), std::vector{5.0f, 7.5f, 8.5f, 10.0f}));
    EXPECT_EQ(handle.Object().LocalPosition().x, 100);
}

TEST_F(ControlsTest, ASliderStretchesABarButClipsAPicture) {
    SceneObject& track = MakeImage("track", top, {200, 20});
    auto& slider = track.Add<Slider>();
    Image& picture = *MakeImage("picture", track, {200, 20}).Get<Image>();
    for (const ImageShape shape : {ImageShape::Sliced, ImageShape::Filled}) {
        const bool isCut = shape == ImageShape::Filled;
        picture.SetShape(shape);
        slider.fill = picture.Object().GetRectangle();
        // Restores the full width for each shape, so that an anchor of 0.5 can only come from the
        // slider. A filled picture must keep its anchors and change its fill amount instead.
        slider.fill->SetAnchors({0, 0}, {1, 1});
        slider.SetValue(isCut ? 0.25f : 0.5f);
        EXPECT_EQ(slider.fill->AnchorMax().x, isCut ? 1 : 0.5f);
        EXPECT_EQ(picture.FillAmount(), isCut ? 0.25f : 1);
    }
}
