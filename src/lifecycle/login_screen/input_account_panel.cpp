/*
 * Checks the typed name and password, copies them into the current account and connects to log in
 * with them. Input that cannot be right is refused here, without asking the server.
 */
#include "lifecycle/login_screen/input_account_panel.h"

#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "engine/ui/text_input.h"
#include "lifecycle/game_mgr.h"
#include "lifecycle/login/login_ui_model.h"
#include "protocol/messages.h"
#include "ui/notices/toast.h"

template class RegisterClass<InputAccountPanel>;

constinit Event<void()> InputAccountPanel::Event_ShowPanel, InputAccountPanel::Event_HidePanel;

static constexpr int kFieldIsEmpty = 20400011, kWrongPassword = 20400012;

void InputAccountPanel::Created() {
    loginButton->clicked.Add(this, &InputAccountPanel::LoginButtonOnClick);
    backButton->clicked.Add({this, [this] { BackButtonOnClick(); }});
}

void InputAccountPanel::Show() {
    LoginPanel::Show();
    accountInput->SetText("");
    passwordInput->SetText("");
    Event_ShowPanel();
}

// `LoginUI::HideAllChildPanels` also calls this while the panel is not shown, so handlers of
// `Event_HidePanel` must accept calls without a preceding `Event_ShowPanel`.
void InputAccountPanel::Hide() {
    LoginPanel::Hide();
    Event_HidePanel();
}

void InputAccountPanel::LoginButtonOnClick() {
    const std::string &account = accountInput->Text(), &password = passwordInput->Text();
    if (account.empty() || password.empty()) return ShowToast(kFieldIsEmpty);
    // Joining the two texts lets one search cover both: a space in either one counts as a wrong
    // password.
    if ((account + password).find(' ') != std::string::npos) {
        return ShowToast(kWrongPassword);
    }
    LoginUIModel::SetUserAccount(account, password, GameProto::PLATFORM_TYPE_ACCOUNT);
    LoginState::ActionAfterConnectedType = ActionAfterConnected::ReviewAccountLogin;
    GameMgr::ConnectGameServer();
    Hide();
}
