/*
 * Fills a message window and runs a callback when its button is pressed. The SetDetail overloads
 * lead down to SetTitleAndContent, which adds the time and the player's id, and those with a
 * callback store it last. It waits in Event_Closed until the button is pressed or the window is
 * hidden.
 */
#include "account/notices/inform_ui.h"

#include "core/app/login_state.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/clock.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<InformUI>;

// Static, so there is one callback for all objects of this class, and a newly set one replaces the
// one before.
Delegate<void()> InformUI::Event_Closed;

namespace {
constexpr int kOkText = 29200001;
}

void InformUI::OnCreate() {
    closeBtn->clicked.Add(this, &InformUI::CloseButtonOnClick);
}

void InformUI::OnHide() {
    // A window that is hidden without its button must not leave its callback behind for the next
    // message.
    Event_Closed = nullptr;
}

void InformUI::SetDetail(std::string_view titleText, std::string_view contentText) {
    SetDetail(titleText, contentText, L10NMgr::GetText(kOkText));
}

// Leaves Event_Closed as it is; the overloads with a callback set it after calling this one.
void InformUI::SetDetail(std::string_view titleText, std::string_view contentText, std::string_view buttonText) {
    SetTitleAndContent(titleText, contentText);
    closeText->SetText(buttonText);
}

void InformUI::SetDetail(std::string_view titleText, std::string_view contentText, Closed closeCallback) {
    SetDetail(titleText, contentText, L10NMgr::GetText(kOkText), std::move(closeCallback));
}

void InformUI::SetDetail(std::string_view titleText, std::string_view contentText, std::string_view buttonText,
                         Closed closeCallback) {
    SetDetail(titleText, contentText, buttonText);
    Event_Closed = std::move(closeCallback);
}

void InformUI::SetEventTemplateOverDetail(std::string_view titleText, std::string_view contentText,
                                          Closed closeCallback) {
    title->SetText(titleText);
    describe->SetText(contentText);
    closeText->SetText(L10NMgr::GetText(kOkText));
    Event_Closed = std::move(closeCallback);
}

void InformUI::SetTitleAndContent(std::string_view titleText, std::string_view contentText) {
    const bool isKnown = LoginState::UserAccount() != nullptr;
    // The id is added only once there is an account: the title "Error" and the id 42 give
    // "Error(42)".
    title->SetText(isKnown ? Format("{0}({1})", titleText, PlayerModel::Data().UserID()) : titleText);
    describe->SetText(Format("{0:yyyy-MM-dd HH:mm:ss.fff}\n{1}", ToCalendar(WallClock::Local()), contentText));
}

void InformUI::CloseButtonOnClick() {
    // Called through a copy, because the callback may hide this window, and OnHide clears
    // Event_Closed while the call is still running.
    const auto closed = Event_Closed;
    closed();
    Event_Closed = nullptr;
    const UIBase* top = UIMgr::CurrentUI();
    // If the callback has brought a window of another name to the top, this one is not hidden
    // here.
    if (top && top->Name() == "InformUI") UIMgr::HideUI(Name());
}
