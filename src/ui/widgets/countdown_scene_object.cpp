/*
 * Shows the time left in the chapter as a text and a shrinking bar, and receives icons that fly to
 * it. Each accepted time change redraws everything from ChapterModel, so no time is stored here.
 * Both PlayFlyIn methods build a message from their source and pass it to FlyIn, which sets the
 * target and has TipFlyCallback called on arrival.
 */
#include "ui/widgets/countdown_scene_object.h"

#include "assets/animations/anim_mgr.h"
#include "assets/effects/vfx_mgr.h"
#include "core/player/com_util.h"
#include "engine/motion/tween.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/chapters/chapter_model.h"
#include "ui/notices/tip_fly.h"
#include "ui/windows/sorting_layer_def.h"

template class RegisterClass<CountdownSceneObject>;

namespace {
constexpr Color NORMAL_TIMETEXT_COLOR = HexColor(0xD6AD09), NORMAL_SLIDERVALUE_COLOR = HexColor(0x409261),
                DANGER_COLOR = HexColor(0xE9436A);
constexpr int kDangerSeconds = 10;
/// If the elapsed time jumps by more than this, for example when a saved chapter is loaded, the display is not updated
/// until the next second.
constexpr int kMostSecondsAtOnce = 20;

void Punch(SceneObject& object, float scale, float outSeconds, float backSeconds) {
    const Ref<SceneObject> target = &object;
    // The second tween starts after Punch has returned, so the object is held by a Ref. It ends at
    // scale 1, whatever the scale was before.
    TweenScale(object, scale, outSeconds).OnComplete([target, backSeconds] { TweenScale(*target, 1, backSeconds); });
}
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
    // 125 seconds left give 2 minutes and 5 seconds; below one minute only the seconds are
    // written.
    const int minutes = left / 60 % 60, seconds = left % 60;
    timeText->SetText(minutes < 1 ? ComUtil::GetStringAdd(seconds, ComUtil::Text_s)
                                  : ComUtil::GetStringAdd(minutes, ComUtil::Text_m, seconds, ComUtil::Text_s));
    // From 10 seconds on, text and bar change colour, and the text jumps at each refresh. If the
    // time left rises above 10 again, the normal colours return.
    const bool isShort = left <= kDangerSeconds;
    if (isShort) Punch(timeText->Object(), 1.5f, 0.1f, 0.2f);
    timeText->SetColor(isShort ? DANGER_COLOR : NORMAL_TIMETEXT_COLOR);
    sliderValue->SetColor(isShort ? DANGER_COLOR : NORMAL_SLIDERVALUE_COLOR);
    // A fill takes 1 second and may still be running at the next refresh; two of them would
    // compete for the same bar.
    KillTweens(*sliderValue);
    // With 75 of 300 seconds gone, the bar moves to 1 - 0.25 = 0.75. Without a total the fill is
    // left alone, which avoids a division by zero.
    if (total > 0) TweenFill(*sliderValue, 1 - static_cast<float>(elapsed) / static_cast<float>(total), 1);
}

void CountdownSceneObject::PlayFlyInAnimationFromUIElement(const Image& uiElement, int changeCount) {
    FlyIn(TipFlyMessage::From(uiElement), changeCount);
}

void CountdownSceneObject::PlayFlyInAnimationFromMap(const MapObject& mapObject, int changeCount) {
    FlyIn(TipFlyMessage::From(mapObject), changeCount);
}

void CountdownSceneObject::FlyIn(TipFlyMessage message, int count) {
    // The target is the icon's position at the start of the flight.
    message.endPos = icon->Object().Position();
    message.count = count;
    message.callback = [self = Ref(this)](TipFly& arrived) { self->TipFlyCallback(arrived); };
    AnimMgr::PlayTipFlyAnimation(message);
}

void CountdownSceneObject::TipFlyCallback(TipFly& arrived) {
    VFXMgr::RemoveTrailVFX(&arrived.Object());
    VFXMgr::PlayGetResourceVFX(icon->Object().Position(), SortingLayerDef::UI_EFFECT);
    // The arrival only makes the text jump; the number itself changes with
    // Event_ChapterTimeChange.
    Punch(timeText->Object(), 1.3f, 0.15f, 0.15f);
}
