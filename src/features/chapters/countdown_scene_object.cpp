/*
 * Turns the chapter's elapsed and total time into a text, a colour and a bar. Each time change
 * from `ChapterModel` leads to a full refresh, unless the jump is too large, and clicks on the
 * button are passed on as an event.
 */
#include "features/chapters/countdown_scene_object.h"

#include "core/player/com_util.h"
#include "engine/motion/tween.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/chapters/chapter_model.h"

template class RegisterClass<CountdownSceneObject>;

namespace {
constexpr Color NORMAL_TIMETEXT_COLOR = HexColor(0xD6AD09), NORMAL_SLIDERVALUE_COLOR = HexColor(0x409261),
                DANGER_COLOR = HexColor(0xE9436A);
constexpr int kDangerSeconds = 10;
/// If the elapsed time jumps by more than this, for example when a saved chapter is loaded, the display is not updated
/// until the next second.
constexpr int kMostSecondsAtOnce = 20;

}  // namespace

void CountdownSceneObject::FirstStep() {
    ChapterModel::Event_ChapterTimeChange.Add(this, &CountdownSceneObject::Response_ChapterTimeChanged);
    button->clicked.Add({this, [this] { Event_OnClick(); }});
    RefreshValueWithoutAnimation();
}

void CountdownSceneObject::Response_ChapterTimeChanged(int added, int) {
    if (added <= kMostSecondsAtOnce) RefreshValueWithoutAnimation();
}

void CountdownSceneObject::RefreshValueWithoutAnimation() {
    const int total = ChapterModel::TotalTimeCount(), elapsed = ChapterModel::TimerCount(), left = total - elapsed;
    // With 125 seconds left, this gives 2 minutes and 5 seconds. Below one minute, only the
    // seconds are shown.
    const int minutes = left / 60 % 60, seconds = left % 60;
    timeText->SetText(minutes < 1 ? ComUtil::GetStringAdd(seconds, ComUtil::Text_s)
                                  : ComUtil::GetStringAdd(minutes, ComUtil::Text_m, seconds, ComUtil::Text_s));
    const bool isShort = left <= kDangerSeconds;
    if (isShort) {
        SceneObject& number = timeText->Object();
        // The number swells and shrinks within 0.3 seconds, so the pulse is over before the next
        // second's refresh.
        Sequence::Start().Append(TweenScale(number, 1.5f, 0.1f)).Append(TweenScale(number, 1, 0.2f));
    }
    timeText->SetColor(isShort ? DANGER_COLOR : NORMAL_TIMETEXT_COLOR);
    sliderValue->SetColor(isShort ? DANGER_COLOR : NORMAL_SLIDERVALUE_COLOR);
    // Stops the previous movement of the bar, which would otherwise compete with the new one.
    KillTweens(*sliderValue);
    // With 30 of 120 seconds elapsed, the bar moves to 0.75. The test avoids a division by zero
    // when there is no time limit.
    if (total > 0) TweenFill(*sliderValue, 1 - static_cast<float>(elapsed) / static_cast<float>(total), 1);
}
