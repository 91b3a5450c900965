/*
 * Takes the new player's name, checks it on the device and then starts loading the game's data. A
 * refused name only shows a toast, and the panel stays open for another try.
 */
#include "lifecycle/login_screen/guest_enter_game_panel.h"

#include "account/analytics/tdga_model.h"
#include "account/web/server_choice.h"
#include "account/web/text_filter.h"
#include "core/app/global_variable.h"
#include "core/player/account_data.h"
#include "core/player/player_model.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/text_input.h"
#include "lifecycle/login/login_ui_model.h"
#include "storage/player_profile.h"
#include "ui/notices/toast.h"

template class RegisterClass<GuestEnterGamePanel>;

namespace {
constexpr int kNoName = 20200005, kBlockedWord = 20200006, kTooLong = 27700008, kBadCharacter = 20400007;

/// Returns the id of the text that tells what is wrong with the name, or 0 if the name is valid.
int FaultOf(const std::string& name) {
    // The order of the checks decides which message the player sees: "a<b" is reported as a bad
    // character before anything else is tested.
    if (name.find('<') != std::string::npos) return kBadCharacter;
    if (!TextFilter::IsValidName(name)) return kNoName;
    if (!GlobalVariable::CheckWordBlock(name).empty()) return kBlockedWord;
    // `size` counts bytes, not characters. In UTF-8, 7 Chinese characters of 3 bytes each make 21
    // and pass, while 8 make 24 and are too long.
    return name.size() > GuestEnterGamePanel::Name_String_Count ? kTooLong : 0;
}
}  // namespace

void GuestEnterGamePanel::Created() {
    randomNameButton->clicked.Add({this, [this] { nameInput->SetText(LoginUIModel::GetRandomName()); }});
    startButton->clicked.Add(this, &GuestEnterGamePanel::StartButtonOnClick);
    backButton->clicked.Add({this, [this] { BackButtonOnClick(); }});
}

void GuestEnterGamePanel::Show() {
    LoginPanel::Show();
    // Needs a current account, because the pointer is not checked.
    const AccountData& account = *LoginState::UserAccount();
    accountArea->SetActive(ServerChoice::RedirectToReview && !account.password.empty());
    accountText->SetText(account.account);
    passwordText->SetText(account.password);
    nameInput->SetText(account.UserName);
    // Reports the first display only: the stored value is 0 until then and 1 afterwards.
    if (PlayerProfile::LoadFristRegisterInterface() != 0) return;
    TDGAModel::UserDefineEvent(SelfEvent::FRIST_REGISTRATIOB_INTERFACE, "");
    PlayerProfile::SaveFristRegisterInterface(1);
}

void GuestEnterGamePanel::StartButtonOnClick() {
    const std::string name = nameInput->Text();
    if (const int fault = FaultOf(name)) return ShowToast(fault);
    // Store the name before the loading starts, so that the account already has it when the
    // handlers run.
    LoginState::UserAccount()->UserName = name;
    PlayerModel::ModifyName(name, false);
    LoginUIModel::StartLoadGameData();
    LoginState::ChangeLoadingSliderTextType(LoadingSliderTextType::Logining);
    TDGAModel::UserDefineEvent(SelfEvent::Register_Success_And_Click_Enter_Game_Button, "");
    Hide();
}
