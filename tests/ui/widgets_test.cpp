/*
 * Checks single widgets and UI helpers: bars, counting numbers, a message box, fades, picture
 * sizes, coordinate conversion, easing, typed dialogue and canvas order. Most tests place a JSON
 * layout through WindowKit or build the objects by hand, then change a value or simulate a tap,
 * run frames and read texts, sizes and recorded events back. The kit fixes a frame at 0.01 s, so a
 * run of one second is 100 frames and the expected values in between can be computed. Nothing
 * moves between two runs.
 */
#include <gmock/gmock.h>

#include "core/time/timer_mgr.h"
#include "engine/base/format.h"
#include "engine/draw/picture.h"
#include "engine/input/simulate.h"
#include "engine/scene/frame.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "ui/currency_bars/canvas_layer_change.h"
#include "ui/dialogs/qel_message_box.h"
#include "ui/effects/text_display_one_by_one.h"
#include "ui/motion/ui_tween.h"
#include "ui/widgets/dynamic_number.h"
#include "ui/widgets/hp_slider.h"
#include "ui/widgets/qel_slider.h"
#include "ui/window_kit.h"
#include "ui/windows/ui_rect_addon.h"
#include "ui/windows/ui_util.h"

using testing::ElementsAre;

namespace {

class Widgets : public testing::Test {
protected:
    // Settings are pasted directly behind the value of foreArea, so they must be empty or begin
    // with a comma. The foreground lets touches through, which leaves them to the TouchArea of the
    // bar itself.
    QelSlider& MakeSlider(std::string_view settings) {
        SceneObject& made = kit.Place(Format(
            R"({"size": [200, 20], "at": [100, 50], "TouchArea": {}, "QelSlider": {"foreArea": "."{0}}, "children": [
                {"name": "foreground", "Image": {"catchesTouch": false}}]})",
            settings));
        return *made.Get<QelSlider>();
    }
    // Gives the visible fraction from the real widths, not from the value that the slider stores:
    // a foreground of 50 in an area of 200 gives 0.25.
    static float Shown(const QelSlider& slider) {
        return slider.foreground->Object().GetRectangle()->Width() / slider.foreArea->Width();
    }
    WindowKit kit;
};

}  // namespace

TEST_F(Widgets, BarsShowOnlyTheFractionAboveTheLastFullBar) {
    QelSlider& bar = MakeSlider("");
    // The value counts whole bars, and only the rest is drawn: 2.25 shows 0.25 and 2 shows an
    // empty bar. The value 1 is the exception and shows a full one, and negative values show
    // nothing.
    const std::pair<float, float> values[] = {{0.3f, 0.3f}, {1, 1}, {2, 0}, {2.25f, 0.25f}, {-0.5f, 0}};
    for (const auto& [value, shown] : values) {
        bar.SetValue(value);
        EXPECT_FLOAT_EQ(Shown(bar), shown) << value;
    }
}

TEST_F(Widgets, BarsFillOnceForEachLevelGained) {
    QelSlider& bar = MakeSlider(R"(, "isDynamic": true, "value": 0.5)");
    std::vector<int> full;
    int ends = 0;
    bar.Event_OnValueReachMax.Add([&](float value) { full.push_back(static_cast<int>(value)); });
    bar.Event_OnAnimationCompleted.Add([&] { ++ends; });
    bar.SetValue(2.5f);
    kit.Run(1);
    // The way from 0.5 to 2.5 is covered at one unit per second, so one second leads to 1.5. The
    // margin of 0.02 allows for two frames.
    EXPECT_NEAR(bar.GetCurrentValue(), 1.5f, 0.02f);
    bar.Pause();
    // A paused bar keeps its place however long it waits. Play then goes on from 1.5, and the rest
    // of the way takes one more second.
    kit.Run(1);
    EXPECT_NEAR(bar.GetCurrentValue(), 1.5f, 0.02f);
    bar.Play();
    kit.Run(1.02);
    EXPECT_FLOAT_EQ(bar.GetCurrentValue(), 2.5f);
    // The way passes 1 and 2, and each of them is reported once, in rising order. The end is
    // reported once for the whole way, not for each level.
    EXPECT_THAT(full, ElementsAre(1, 2));
    EXPECT_EQ(ends, 1);
    bar.Play();
    kit.Run(0.1);
    EXPECT_EQ(ends, 1) << "nothing to go on with";

    // With the time scale at 0 no animation can advance. Setting the value that the bar already
    // has must still report its end in the next frame, or a caller waiting for the event would be
    // stuck.
    FrameClock::SetTimeScale(0);
    RunFrame();
    bar.SetValue(2.5f);
    RunFrame();
    EXPECT_EQ(ends, 2) << "no way at all takes no time";
    EXPECT_FLOAT_EQ(Shown(bar), 0.5f);
}

TEST_F(Widgets, BarsFollowTheFinger) {
    QelSlider& bar = MakeSlider(R"(, "isInteraction": true, "direction": "RightToLeft")");
    std::vector<float> values;
    bar.Event_OnValueChanged.Add([&](float value) { values.push_back(value); });
    const Vec2 middle = *Simulated::ScreenPointOf(bar.Object());
    // The bar is 200 wide and fills from the right. A tap 50 to the right of the middle is 100 -
    // 50 = 50 away from the right edge, and 50 / 200 gives 0.25.
    Simulated::Tap(middle + Vec2{50, 0});
    // The bar is 20 high and reaches 10 from its middle, so a tap 30 away misses it. This is why
    // only one value arrives.
    Simulated::Tap(middle + Vec2{50, 30});
    for (int frame = 0; frame < 4; ++frame) RunFrame();
    ASSERT_EQ(values.size(), 1u);
    EXPECT_NEAR(values[0], 0.25f, 0.01f);
}

TEST_F(Widgets, NumbersCountInWholeSteps) {
    auto& number =
        *kit.Place(R"({"children": [{"name": "numberText", "Label": ""}], "DynamicNumber": {"isDynamic": true}})")
             .Get<DynamicNumber>();
    number.SetValue(1500);
    kit.Run(0.505);
    // About half of the one second has passed, which gives roughly 750. The pattern must match the
    // whole text, so decimals would fail.
    EXPECT_THAT(number.numberText->Text(), testing::MatchesRegex("7[0-9][0-9]"));
    kit.Run(0.6);
    EXPECT_EQ(number.numberText->Text(), "1500");
}

TEST_F(Widgets, MessageBoxForgetsItsActionsWhenItCloses) {
    SceneObject& object = kit.Place(R"({"QelMessageBoxConfirm": {"isModal": true}, "children": [
        {"name": "background", "Image": {}}, {"name": "maskImage", "Image": {"catchesTouch": false}},
        {"name": "titleText", "Label": ""}, {"name": "contentBg", "Image": {}}, {"name": "contentText", "Label": ""},
        {"name": "confirmButton", "Button": {}}, {"name": "confirmButtonText", "Label": ""},
        {"name": "cancleButton", "Button": {}}, {"name": "cancleButtonText", "Label": ""},
        {"name": "closeButton", "Button": {}}]})");
    auto& box = *object.Get<QelMessageBoxConfirm>();
    // The layout says that the mask catches no touches. Being modal has to overrule this, so that
    // nothing behind the box can be tapped.
    EXPECT_TRUE(box.maskImage->CatchesTouch());
    std::vector<std::string> heard;
    box.Event_CloseMessageBox.Add([&] { heard.push_back("closed"); });
    box.ShowUI("t", "c", "yes", "no", [&] { heard.push_back("yes"); }, [&] { heard.push_back("no"); }, nullptr);
    EXPECT_EQ(box.cancleButtonText->Text(), "no");
    // Confirming runs its action first, then reports the closing, and hides the box.
    box.confirmButton->clicked();
    EXPECT_FALSE(object.IsActive());
    // The box is shown again without ShowUI, so no new actions are set. The cancel button must
    // then only close it: the earlier action for "no" is gone, while the listener of the close
    // event stays.
    object.SetActive(true);
    box.cancleButton->clicked();
    EXPECT_THAT(heard, ElementsAre("yes", "closed", "closed"));
}

TEST_F(Widgets, FadeOnlyWhileTheyAreActive) {
    SceneObject& object = kit.Place(R"({"Image": {}, "UITweenAlpha": {"start": 0.3, "end": 1}, "children": [
        {"name": "child", "Image": {"color": "#ff0000"}}]})");
    const Image& child = *object.Child("child")->Get<Image>();
    kit.Run(0.5);
    // The fade takes one second each way. Half of the way from 0.3 to 1 is 0.3 + 0.35 = 0.65, met
    // at 0.5 s going up and at 1.5 s coming down.
    EXPECT_NEAR(child.Alpha(), 0.65f, 0.02f);
    kit.Run(1);
    EXPECT_NEAR(child.Alpha(), 0.65f, 0.02f) << "on its way back";
    kit.Run(0.2);
    object.SetActive(false);
    const float left = child.Alpha();
    kit.Run(0.2);
    // An inactive object keeps the alpha it had. Activating it does not continue from there but
    // starts again at 0.3, at once and without a frame.
    EXPECT_EQ(child.Alpha(), left);
    object.SetActive(true);
    EXPECT_FLOAT_EQ(child.Alpha(), 0.3f);
    // The fade reaches the child's image but may change only its alpha, so the red stays pure.
    EXPECT_EQ(child.GetColor().g, 0);
}

TEST_F(Widgets, PicturesFitTheirBox) {
    kit.content.Add("egg.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="100" height="100"></svg>)");
    const auto egg = LoadResource<Picture>("egg");
    Image& image = *kit.Place(R"({"size": [50, 50], "Image": {}})").Get<Image>();
    // A box larger than the picture on both sides leaves it at its own 100 by 100. If one side is
    // no larger, as with 100 by 120, the picture takes the size of the box.
    const std::pair<Vec2, Vec2> boxes[] = {{{120, 120}, {100, 100}}, {{100, 120}, {100, 120}}, {{40, 60}, {40, 60}}};
    for (const auto& [box, size] : boxes) {
        UIUtil::SetSpritePreserveAspectAndSize(image, egg, box);
        EXPECT_EQ(image.Object().GetRectangle()->Size(), size);
    }
    Label& label = *kit.Place(R"({"size": [50, 50], "Label": ""})").Get<Label>();
    // The short form begins above 1000, not at it: 1000 stays as it is and 1001 becomes 1.0K.
    for (const auto& [count, text] : {std::pair{1000, "1000"}, {1001, "1.0K"}, {1500, "1.5K"}}) {
        UIUtil::ToText(label, count);
        EXPECT_EQ(label.Text(), text);
    }
}

TEST_F(Widgets, PointsConvertBetweenBoardAndCanvas) {
    Camera& board = SceneObject::Create("board").Add<Camera>();
    board.Object().SetLocalPosition({3, 1, -10});
    board.SetHalfHeight(5);
    const Rectangle& canvas = *kit.Place("{}").Parent()->GetRectangle();
    // The point lies 3.5 - 1 = 2.5 above the middle of the board camera, half of its half height
    // of 5. On a canvas 750 high that is half of 375, or 187.5.
    const Vec2 place = UIUtil::WorldToCanvasPosition(canvas, board, {3, 3.5f, 0});
    EXPECT_NEAR(place.x, 0, 0.01f);
    EXPECT_NEAR(place.y, 187.5f, 0.01f);
    // The window camera shows 3.75 units for 375 canvas units, so 100 make one. The corner lies at
    // 667 / 100 = 6.67 from the origin of the window root, which the kit puts at x = 20000.
    const Vec3 corner = UIUtil::CanvasToWorldPosition(canvas, kit.camera, {667, 375});
    EXPECT_NEAR(corner.x, 20006.67f, 0.01f);
    EXPECT_NEAR(corner.y, 3.75f, 0.01f);
}

TEST(EaseUtil, GoesFromStartToEnd) {
    // The arguments are the elapsed time, the start, the change, the duration and the type, so the
    // curve ends at 3 + 4 = 7. The margin is needed for exponential curves, which miss their ends
    // slightly: 4 / 1024 is about 0.004.
    for (int type = 0; type < 22; ++type) {
        EXPECT_NEAR(EaseUtil::EasingMethod(0, 3, 4, 2, EaseType(type)), 3, 0.005f) << type;
        EXPECT_NEAR(EaseUtil::EasingMethod(2, 3, 4, 2, EaseType(type)), 7, 0.005f) << type;
    }
    // All values belong to 0.5 / 2, a quarter of the time. EaseInQuad gives 3 + 4 * 0.25 * 0.25 =
    // 3.25, and EaseOutCubic gives 3 + 4 * (1 - 0.75 * 0.75 * 0.75) = 5.3125.
    const std::pair<EaseType, float> quarters[] = {{EaseType::Liner, 4},
                                                   {EaseType::EaseInQuad, 3.25f},
                                                   {EaseType::EaseOutCubic, 5.3125f},
                                                   {EaseType::EaseInOutQuad, 3.5f},
                                                   {EaseType::EaseInExpo, 3.02209709f},
                                                   {EaseType::EaseOutSine, 4.53073373f},
                                                   {EaseType::EaseInCirc, 3.12701665f}};
    for (const auto& [type, value] : quarters) {
        EXPECT_NEAR(EaseUtil::EasingMethod(0.5f, 3, 4, 2, type), value, 0.0001f) << int(type);
    }
    // A number behind the last type gives 0, not the start value.
    EXPECT_EQ(EaseUtil::EasingMethod(1, 3, 4, 2, EaseType(22)), 0);
}

TEST_F(Widgets, HitPointBarHasEqualSegments) {
    // Counts are rounded up: 10 needs one segment, 11 needs two. Past 100 the segments become
    // larger, so 101 is back at two. Totals on both sides of each limit are listed because that is
    // where the count jumps.
    const std::pair<float, int> counts[] = {{1, 1},       {10, 1},       {11, 2},      {100, 10},
                                            {101, 2},     {1000, 10},    {1001, 2},    {100'000, 10},
                                            {100'001, 6}, {200'000, 10}, {200'001, 10}};
    for (const auto& [total, segments] : counts) EXPECT_EQ(HPSlider::GetLineCount(total), segments) << total;

    SceneObject& canvas = SceneObject::Create("canvas");
    canvas.Add<Canvas>();
    SceneObject& object = SceneObject::Create("bar", &canvas);
    HPSlider& bar = object.Add<HPSlider>();
    bar.rect = object.GetRectangle();
    bar.rect->SetSize({300, 20});
    bar.slider = &object.Add<QelSlider>();
    bar.bloodText = &SceneObject::Create("text", &object).Add<Label>();
    // Ten segments, the largest count listed above, have nine lines between them.
    for (int i = 0; i < 9; ++i) bar.line.push_back(SceneObject::Create("line", &object).GetRectangle());
    bar.InitializeHpSlider(15, 30);
    EXPECT_EQ(bar.bloodText->Text(), "15/30");
    EXPECT_FLOAT_EQ(bar.slider->Value(), 0.5f);
    // A total of 30 gives three segments of 300 / 3 = 100 each, so two lines are needed, at 100
    // and 200. The remaining lines must be hidden.
    EXPECT_FLOAT_EQ(bar.line[0]->AnchoredPosition().x, 100);
    EXPECT_FLOAT_EQ(bar.line[1]->AnchoredPosition().x, 200);
    EXPECT_TRUE(bar.line[1]->Object().IsActive());
    EXPECT_FALSE(bar.line[2]->Object().IsActive());
}

TEST_F(Widgets, TapsSpeedUpTheTypingOfADialogue) {
    SceneObject& canvas = SceneObject::Create("canvas");
    auto& dialogue = canvas.Add<TextDisplayOneByOne>();
    Label& label = SceneObject::Create("text", &canvas).Add<Label>();
    dialogue.displayText = &label;
    const auto tap = [] {
        Simulated::Tap({10, 10});
        // The dialogue notices the tap only when a frame runs.
        RunFrame();
    };

    dialogue.InitGuidDialogueAndStartShow("龙来了\n快跑", 3);
    // The first character appears within the call. It takes several bytes in UTF-8, so typing has
    // to advance by whole characters.
    EXPECT_EQ(label.Text(), "龙");
    kit.Run(1.3);
    EXPECT_EQ(label.Text(), "龙来了");
    dialogue.InitGuidDialogueAndStartShow("龙来了\n快跑", 3);
    tap();
    EXPECT_THAT(label.Text(), testing::StartsWith("龙来了\n")) << "the first line at once, then the typing goes on";
    EXPECT_FALSE(dialogue.IsTextDisplayComplete());
    // The second tap comes while the second line is still being typed, and it completes the whole
    // text.
    kit.Run(0.2);
    tap();
    EXPECT_EQ(label.Text(), "龙来了\n快跑");
    EXPECT_TRUE(dialogue.IsTextDisplayComplete());

    dialogue.InitGuidDialogueAndStartShow("龙", 1);
    kit.Run(2);
    EXPECT_EQ(label.Text(), "");
    tap();
    EXPECT_EQ(label.Text(), "龙");
    EXPECT_TRUE(dialogue.IsTextDisplayComplete());
    // An empty text has nothing to type and is complete at once, without a tap.
    dialogue.InitGuidDialogueAndStartShow("", 1);
    EXPECT_TRUE(dialogue.IsTextDisplayComplete());
}

TEST_F(Widgets, ARaisedCanvasReturnsToItsLayer) {
    SceneObject::Create("managers").Add<TimerMgr>();
    SceneObject& canvas = SceneObject::Create("canvas");
    auto& bar = canvas.Add<CanvasLayerChange>();
    bar.canvas = &canvas.Add<Canvas>();
    bar.endSortingOrder = 12;
    Button& button = SceneObject::Create("button", &canvas).Add<Button>();
    bar.ChangeLayer("UI", 4011);
    kit.Run(2);
    // Four seconds after the first call the canvas is still raised, because the wait counts from
    // the second call, only two seconds ago.
    bar.ChangeLayer("UI", 4011);
    kit.Run(2);
    EXPECT_FALSE(button.IsInteractable()) << "the second call restarts the wait";
    EXPECT_GT(bar.canvas->SortingOrder(), 12);
    TimerMgr::ClearAllTimer();  // stops all timers, as a reload does
    // The canvas must return to order 12 and free its button although its timer is gone. Otherwise
    // the button would stay blocked after a reload.
    kit.Run(0.6);
    EXPECT_TRUE(button.IsInteractable());
    EXPECT_EQ(bar.canvas->SortingOrder(), 12);
}
