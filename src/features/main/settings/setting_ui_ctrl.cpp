/*
 * Runs the settings window: its buttons, the panel for notification settings and the tip that
 * explains a setting. The handlers are attached once in `OnCreate`, and each opening starts with
 * the panel and the tip hidden. The switches handle their own presses and reach this window only
 * through a static event, which asks for the tip. The tip grows beside the pressed help button and
 * is hidden by a timer or by its close button, and whether it is still growing is read from the
 * running tween.
 */
#include "features/main/settings/setting_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "account/platform/zorv_game_call_native.h"
#include "account/real_name/agreement_ui_ctrl.h"
#include "core/app/is_in.h"
#include "core/app/running_game.h"
#include "core/build_settings.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "core/text/word_for_word.h"
#include "engine/base/debug.h"
#include "engine/device/device.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/main/settings/setting_item.h"
#include "map/merge/trophy_ball_mgr.h"
#include "ui/dialogs/question.h"
#include "ui/motion/ui_animation.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<SettingNotificationInterface>;
template class RegisterClass<SettingUICtrl>;

namespace {

constexpr Question kResetBalls{.title = 27800083, .content = 27800084, .yes = 27800085, .no = 27800086};
constexpr Question kSignOut{.title = 27800078, .content = 27800079, .yes = 27800080, .no = 27800081};
constexpr float kTipGrowSeconds = 0.3f, kTipStaySeconds = 3;

// Goes back to the base window of the current scene after the reset. In other game states the open
// windows stay as they are.
void ResetBalls() {
    TrophyBallMgr::ResetAllBallPos();
    if (IsIn(GameState::MainSceneMode)) UIMgr::BackwardToUI("MainUI");
    if (IsIn(GameState::AnniversaryScene)) UIMgr::BackwardToUI("AnniversaryUI");
}

void SignOut() {
    Debug::Log("点击注销按钮");
    // Raised first, so that listeners are called before the platform's logout starts.
    RunningGame::Event_SignOutWanted();
    ZorvGameCallNative::Logout();
}

void Rate() {
    Debug::Log("评论按钮点击");
    TDGAModel::UserDefineEvent(SelfEvent::SET_CLICK_RATE, "");
    ZorvGameCallNative::GoToRate();
}

void Contact() {
    Debug::Log("联系我们按钮点击 -- >> 调用后台的邮件发送！！");
    TDGAModel::UserDefineEvent(SelfEvent::SET_CLICK_CONTACT_US, "");
    UIMgr::ShowUI("SendMailUI");
}

void ReadPrivacyPolicy() {
    // Without a configured web page, the policy is shown by the game's own agreement window.
    if (BuildSettings::privacyPage.empty()) {
        AgreementUICtrl::ReadPrivacyPolicy();
    } else {
        Device::OpenAddress(BuildSettings::privacyPage);
    }
}

}  // namespace

void SettingNotificationInterface::Created() {
    notificationCloseButton->clicked.Add(
        {this, [this] { TransformExpansion::PlayUIAnimation(Object(), UIAnimationEnum::Hide); }});
}

void SettingNotificationInterface::Open() {
    Object().SetActive(true);
    TransformExpansion::PlayUIAnimation(Object(), UIAnimationEnum::Appear);
}

void SettingUICtrl::OnCreate() {
    // The event is static and belongs to no particular item, so this one subscription is enough
    // for all switches.
    SettingItem::Event_ShowSettingItemTip.Add(this, &SettingUICtrl::ShowTip);
    privacyText->SetText(InGameLanguage("隐私协议"));
    rateButton->Object().SetActive(ZorvGameCallNative::IsRateEnabled());

    closeButton->clicked.Add({this, [this] {
                                  Debug::Log("关闭UI页面");
                                  Hide();
                              }});
    notificationButton->clicked.Add(notificationPanel.Get(), &SettingNotificationInterface::Open);
    resetBallsButton->clicked.Add([] { kResetBalls.Ask(ResetBalls); });
    rateButton->clicked.Add(Rate);
    privacyButton->clicked.Add(ReadPrivacyPolicy);
    contactButton->clicked.Add(Contact);
    signOutButton->clicked.Add([] { kSignOut.Ask(SignOut); });
    tipCloseButton->clicked.Add({this, [this] {
                                     // A press during the first 0.3 seconds is ignored, so the
                                     // growth is not cut short.
                                     if (!IsTipGrowing()) HideTip();
                                 }});
}

void SettingUICtrl::OnShow() {
    UIBase::OnShow();
    // The window may have been closed while the panel or the tip was still showing.
    TransformExpansion::HideUIAnimation(notificationPanel->Object());
    HideTip();
}

bool SettingUICtrl::IsTipGrowing() const {
    return IsTweening(tipPanel->Object());
}

void SettingUICtrl::ShowTip(SettingItem& item) {
    // A second help press during the growth changes nothing. Once the tip has grown, a press on
    // another item moves it there and starts it anew.
    if (IsTipGrowing()) return;
    SceneObject& tip = tipPanel->Object();
    tipText->SetText(L10NMgr::GetText(item.itemData().helpContext));
    // The offset is in the help button's own space, so it follows the button's scale and place on
    // the screen.
    tip.SetPosition(item.helpButton->Object().ToWorld({20, 0, 0}));
    tip.SetActive(true);
    // An empty vector is a scale of zero. Without this reset, a tip shown for the second time
    // would already have its full size and would not grow.
    tip.SetLocalScale({});
    TweenScale(tip, 1, kTipGrowSeconds);
    // The list's type is spelled out because the label and the image are different classes and
    // share only the base `Drawable`. Both end in opaque white.
    for (Drawable* part : std::initializer_list<Drawable*>{tipText.Get(), tipPanel.Get()}) {
        part->SetColor(ComUtil::Color_A);
        TweenColor(*part, {1, 1, 1, 1}, kTipGrowSeconds);
    }
    // A timer from an earlier tip would hide the new one too soon. If one tip opens at 0 seconds,
    // is closed by hand and another opens at 2, the old timer would end it at 3 instead of 5.
    Timer::Remove(pendingHide);
    pendingHide = Timer::AddDelayFunc(kTipStaySeconds, {this, &SettingUICtrl::HideTip});
}

// Leaves a pending timer in place. If that fires while the tip is hidden, it just deactivates it
// again.
void SettingUICtrl::HideTip() {
    tipPanel->Object().SetActive(false);
}
