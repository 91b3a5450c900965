/*
 * Queues messages and shows them one at a time in a single window. SetDetail stamps a message and
 * queues it, Step writes the front one to the labels once, and the button removes it, runs its
 * callback and opens the window again for the next. The message on the screen stays at the front
 * of the queue until it is confirmed.
 */
#include "account/notices/net_error_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "core/app/login_state.h"
#include "core/player/account_data.h"
#include "engine/base/clock.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<NetErrorUICtrl>;

namespace {
constexpr std::size_t kMostWaiting = 11;
}  // namespace

void NetErrorUICtrl::OnCreate() {
    confirmButton->clicked.Add(this, &NetErrorUICtrl::OnConfirmButtonClick);
}

void NetErrorUICtrl::SetDetail(std::string_view title, std::string_view content, Confirmed confirmCallback) {
    // Reported before the limit of the queue is checked, so a message that is then dropped is
    // reported too.
    TDGAModel::UserErrorEvent(SelfEvent::GAME_ERROR_UI_SHOW, Format("{0}--{1}", title, content));
    const auto& account = LoginState::UserAccount();
    const std::string time = TextOf(ToCalendar(WallClock::Local()), "yyyy-MM-dd HH:mm:ss.fff");
    SetDrageFullTipDetail(account ? Format("{0}({1})", title, account->userID) : title,
                          Format("{0}\n{1}", time, content), std::move(confirmCallback));
}

void NetErrorUICtrl::SetDrageFullTipDetail(std::string_view title, std::string_view content,
                                           Confirmed confirmCallback) {
    // The message on the screen is still in the queue but does not count as waiting: the queue
    // holds up to 11 entries before one is shown, and 12 after.
    if (notices.size() >= kMostWaiting + (isFirstShown ? 1 : 0)) return;
    // The texts are copied, since SetDetail passes views of temporary strings.
    notices.push_back({std::string(title), std::string(content), std::move(confirmCallback)});
}

void NetErrorUICtrl::OnHide() {
    UIBase::OnHide();
    notices.clear();
    isFirstShown = false;
    timeStop.End();
}

void NetErrorUICtrl::Step(float) {
    if (isFirstShown || notices.empty()) return;
    isFirstShown = true;
    titleText->SetText(notices.front().title);
    conentText->SetText(notices.front().content);
}

void NetErrorUICtrl::OnConfirmButtonClick() {
    // Taken out first, because OnHide clears `notices`. With A shown and B and C waiting, A is
    // removed, B and C are put back, and the next Step shows B.
    std::deque<Notice> rest = std::exchange(notices, {});
    Hide();
    if (rest.empty()) return;
    const Confirmed confirmed = std::move(rest.front().confirmed);
    rest.pop_front();
    notices = std::move(rest);
    // Runs after the rest has been put back, so messages that the callback adds line up behind it.
    if (confirmed) confirmed();
    if (!notices.empty()) Show();
}
