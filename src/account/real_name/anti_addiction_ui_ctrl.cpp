/*
 * Shows why playing is not allowed and counts down on the confirm button. Pressing it or reaching
 * zero leads to `Confirm`, which closes the window and runs the stored action.
 */
#include "account/real_name/anti_addiction_ui_ctrl.h"

#include <algorithm>
#include <utility>

#include "core/text/word_for_word.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"

template class RegisterClass<AntiAddictionUICtrl>;

namespace {
constexpr int kCountdown = 5;
}

void AntiAddictionUICtrl::OnCreate() {
    describe->SetText(
        InGameLanguage("根据国家规定，未成年人仅可在周五、周六、周日和节假日的晚上8点至9点登录游戏，"
                       "您的账号属于未成年人账号，当前时段无法进入游戏。"));
    confirmButton->clicked.Add(this, &AntiAddictionUICtrl::Confirm);
}

void AntiAddictionUICtrl::ShowDisableGameTime(std::function<void()> closeAction) {
    callback = std::move(closeAction);
    shownFor.Restart();
    ShowSecondsLeft(kCountdown);
}

void AntiAddictionUICtrl::Step(float) {
    // The stopwatch runs only between `ShowDisableGameTime` and `Confirm`.
    if (!shownFor.IsRunning()) return;
    // Whole seconds are subtracted: 999 ms still show 5, 1000 ms show 4. A late frame is held at
    // 0.
    const auto left = static_cast<int>(std::max<std::int64_t>(0, kCountdown - shownFor.Milliseconds() / 1000));
    if (left != secondsLeft) ShowSecondsLeft(left);
    if (left == 0) Confirm();
}

void AntiAddictionUICtrl::ShowSecondsLeft(int seconds) {
    secondsLeft = seconds;
    confirmButtonText->SetText(Format(InGameLanguage("确定({0})"), seconds));
}

void AntiAddictionUICtrl::Confirm() {
    shownFor.Reset();
    Hide();
    // The callback is emptied before it runs, so it cannot run twice.
    if (const auto closeAction = std::exchange(callback, nullptr)) closeAction();
}
