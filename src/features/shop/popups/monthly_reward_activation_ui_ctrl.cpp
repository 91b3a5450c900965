/*
 * Plays a timed celebration in a window that closes itself. `OnShow` puts the animated parts into
 * their starting look, and the end of the panel's entry animation calls `Play`, which runs two
 * tween sequences and four timers side by side. `Stop` ends them, both before a new show and on
 * hiding.
 */
#include "features/shop/popups/monthly_reward_activation_ui_ctrl.h"

#include "assets/sound/sound_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "features/shop/shop_looks.h"
#include "ui/motion/ui_animation.h"

template class RegisterClass<MonthlyRewardActivationUICtrl>;

void MonthlyRewardActivationUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    const bool isSenior = std::any_cast<bool>(param1);
    iconImage->SetPicture(ShopLooks::Sprite(isSenior ? "week_card_2" : "week_card_1"));
    desText->Object().SetActive(isSenior);
    desNormolText->Object().SetActive(!isSenior);
    monthlyIconTranform->SetActive(false);
    passChapter->SetActive(false);

    // Stop first, because a sequence left from an earlier show would go on changing the scales and
    // colours that are reset below.
    Stop();
    iconImage->Object().SetLocalScale({20, 20, 20});
    iconImage->SetColor({1, 1, 1, 0});
    textParent->Object().SetLocalScale({0, 0, 0});
    textParent->SetAlpha(0);
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Appear).OnComplete([this] { Play(); });
}

void MonthlyRewardActivationUICtrl::OnHide() {
    UIBase::OnHide();
    Stop();
    // restores the volume of the music, which was lowered for the sound of this window
    SoundMgr::PlayBGMVolumeChange(false);
}

void MonthlyRewardActivationUICtrl::Stop() {
    mySequence.Kill();
    mySequence2.Kill();
    timers.clear();
}

void MonthlyRewardActivationUICtrl::Play() {
    // The window may have been hidden while the panel was still appearing; nothing must start
    // then.
    if (!Object().IsActive()) return;
    SceneObject& icon = iconImage->Object();
    // The icon drops from scale 20 to 0.8 while it fades in, swells to 1.1 and settles at 1, all
    // within 0.35 seconds.
    mySequence = Sequence::Start()
                     .Append(TweenScale(icon, Vec3{0.8f, 0.8f, 1}, 0.2f))
                     .Join(TweenColor(*iconImage, {1, 1, 1, 1}, 0.2f))
                     .Append(TweenScale(icon, Vec3{1.1f, 1.1f, 1}, 0.1f))
                     .Append(TweenScale(icon, Vec3{1, 1, 1}, 0.05f));
    // The text stands still after 1.7 + 0.3 + 0.2 = 2.2 seconds, which leaves 1.8 seconds to read
    // it before the window hides.
    mySequence2 = Sequence::Start()
                      .Wait(1.7f)
                      .Append(TweenScale(textParent->Object(), Vec3{1.2f, 1.2f, 1}, 0.3f))
                      .Join(TweenAlpha(*textParent, 1, 0.3f))
                      .Append(TweenScale(textParent->Object(), Vec3{1, 1, 1}, 0.2f));
    After(0.5f, &SoundMgr::PlayMonthActivation);
    After(0.55f, [this] { monthlyIconTranform->SetActive(true); });
    After(1.5f, [this] { passChapter->SetActive(true); });
    After(4, [this] { Hide(); });
}

void MonthlyRewardActivationUICtrl::After(float seconds, std::function<void()> action) {
    timers.push_back(TimerMgr::OpenOneTimerWithSecond(seconds, {this, [action](const std::any&) { action(); }}));
}
