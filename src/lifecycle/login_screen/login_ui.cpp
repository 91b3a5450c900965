/*
 * Shows either the loading bar or one of the panels, driven by events from the login, the update
 * and the loading of the game. A change of stage hides the panels and shows the bar, and a panel
 * that needs the player hides the bar again. Each stage owns a part of the bar, which moves with
 * time or with reported counts. When the data is loaded, the window hands over to
 * `LoginUIModel::StartGame`.
 */
#include "lifecycle/login_screen/login_ui.h"

#include "account/platform/zorv_game_call_native.h"
#include "account/update/res_update_mgr.h"
#include "account/web/announcement_model.h"
#include "assets/sound/sound_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/device/device.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "lifecycle/load_game_data_mgr.h"
#include "lifecycle/login/login_type.h"
#include "lifecycle/login/login_ui_model.h"
#include "lifecycle/login_screen/bind_panels.h"
#include "lifecycle/login_screen/guest_enter_game_panel.h"
#include "lifecycle/login_screen/input_account_panel.h"
#include "lifecycle/login_screen/sign_in_panels.h"
#include "lifecycle/version_control.h"
#include "lifecycle/zorv_native_call_game.h"
#include "map/board/map_mgr.h"
#include "storage/player_profile.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<LoginUI>;

namespace {

constexpr int kNoAnnouncement = 20200007, kFileOfFiles = 20000017;

/// The part of the loading bar that belongs to one `LoadingSliderTextType`.
struct Stage {
    // Both are shares of the whole bar, from 0 to 1.
    float start, length;
    int text;
    bool isMeasured = false;  ///< if false, the loading bar moves with time, not with the real progress
};
// Indexed by the value of `LoadingSliderTextType`, so the order must match that enum. Each part
// starts where the one before ends, as in 0.2 + 0.2 = 0.4, and the last ends at 0.65 + 0.35 = 1.
// Keep it so, or the bar jumps.
constexpr Stage kStages[] = {
    {0, 0, 0, true},          {0, 0.05f, 20000001},         {0.05f, 0.1f, 20000002},
    {0.15f, 0.05f, 20000003}, {0.2f, 0.2f, 20000004, true}, {0.4f, 0.1f, 20000005, true},
    {0.5f, 0.05f, 20000006},  {0.55f, 0.01f, 20000007},     {0.56f, 0.02f, 20000008},
    {0.58f, 0.01f, 20000031}, {0.59f, 0.06f, 20000033},     {0.65f, 0.35f, 20000034, true},
};

bool IsAt(LoadingSliderTextType stage) {
    return LoginState::CurrentLoadingSliderTextType() == stage;
}

const Stage& CurrentStage() {
    return kStages[static_cast<std::size_t>(LoginState::CurrentLoadingSliderTextType())];
}

void AnnounceButtonOnClick() {
    if (!AnnouncementModel::HasAnnouncement()) return ShowToast(kNoAnnouncement);
    UIMgr::ShowUI("InGameAnnouncementUI");
}

}  // namespace

void LoginUI::OnCreate() {
    LoginState::Event_ChangeLoadingSliderTextType.Add(this, &LoginUI::OnChangeLoadingSliderTextType);
    LoginUIModel::Event_FirstLogin.Add(this, &LoginUI::ShowFirstLoginPanel);
    LoginUIModel::Event_RegisterSucceed.Add(this, &LoginUI::ShowNamePanel);
    ZorvNativeCallGame::Event_ThirdpartyFailed.Add(this, &LoginUI::OnThirdpartyFailed);
    ResUpdateMgr::Event_Verifying.Add(this, &LoginUI::OnVerifying);
    ResUpdateMgr::Event_Downloading.Add(this, &LoginUI::OnDownloading);
    MapMgr::Event_LoadingMapContent.Add(this, &LoginUI::ShowCount);
    LoadGameDataMgr::Event_LoadGameDataOver.Add(this, [] { LoginUIModel::StartGame(); });
    announceButton->clicked.Add(&AnnounceButtonOnClick);
    announceButton->Object().SetActive(false);
    ageGradeButton->clicked.Add([] { UIMgr::ShowUI("AgeGradeUI"); });
}

void LoginUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // Throws `std::bad_any_cast` if the window is opened without a `LoginType`, so each caller has
    // to pass one.
    const auto type = std::any_cast<LoginType>(param1);
    if (type == LoginType::Idle || type == LoginType::Logout) HideAllChildPanels();
    if (type == LoginType::Logout) logoutPanel->Show();
    // use the device's setting, because the player's own settings are only loaded after the login
    SoundMgr::SetMusicMute(PlayerProfile::LoadMusicMuteBoolValue());
    SoundMgr::PlayLoginAndBaseCampBGM();
}

void LoginUI::SimpleRepair() {
    VersionControl::RequestGameControl();
}

void LoginUI::CompleteRepair() {
    Device::Quit();
}

// --- the bar

void LoginUI::Step(float seconds) {
    // After the bar was hidden, it grows from 0 to its proper place instead of appearing there.
    // This timer measures that growth.
    if (loadingSliderBreaked) {
        breakResumeTimer += seconds;
        loadingSliderBreaked = breakResumeTimer <= LOADING_BREAK_RESUME_DURATION;
    }
    // The time of a stage is used up, so a bar that moves with time waits at the end of its part
    // until the stage changes. In measured stages the timer runs too, but only the reported counts
    // move the bar.
    if (fakeLoadingTimer >= FAKE_LOADING_MAX_TIME) return;
    fakeLoadingTimer += seconds;
    if (!CurrentStage().isMeasured) ShowProgress(fakeLoadingTimer / FAKE_LOADING_MAX_TIME);
}

void LoginUI::OnChangeLoadingSliderTextType(LoadingSliderTextType stage) {
    using enum LoadingSliderTextType;
    // Test this before `HideAllChildPanels`, which hides the bar. Afterwards, every change of
    // stage would look like a return from a panel, and the bar would start from 0 again.
    if (!loadingSlider->Object().IsActive() && !loadingSliderBreaked) {
        loadingSliderBreaked = true;
        breakResumeTimer = 0;
    }
    HideAllChildPanels();
    // `None` has no text in the table, so its id 0 must not be looked up.
    loadingText->SetText(stage == None ? "None" : L10NMgr::GetText(CurrentStage().text));
    if (stage == RequestVersionControl) loadingSlider->SetValue(0);
    if (stage == DownloadingVerifyInfo || stage == ConnectingGameSever) announceButton->Object().SetActive(true);
    loadingSlider->Object().SetActive(true);
    fakeLoadingTimer = 0;
}

void LoginUI::OnVerifying(int current, int count) {
    // Counts that arrive during another stage are ignored, because they would be drawn in that
    // stage's part of the bar.
    if (IsAt(LoadingSliderTextType::Verifying)) ShowCount(current, count);
}

void LoginUI::OnDownloading(int current, int count, const std::string& file, int percent) {
    if (!IsAt(LoadingSliderTextType::DownloadingHotPatch)) return;
    ShowCount(current, count);
    // Replaces the text of the stage. The bar itself counts files; the percentage of the current
    // file appears only here.
    loadingText->SetText(Format(L10NMgr::GetText(kFileOfFiles), current, count) +
                         Format("\n{0}:{1:D2}%", file, percent));
}

void LoginUI::ShowCount(int current, int total) {
    // With a total of 0, the bar stays where it is, which also avoids a division by zero.
    if (total > 0) ShowProgress(static_cast<float>(current) / static_cast<float>(total));
}

// Maps the progress within a stage to the whole bar. For a stage that starts at 0.2 with length
// 0.2, half the work gives 0.2 + 0.5 * 0.2 = 0.3. If the bar is halfway through catching up, it
// shows 0.15.
void LoginUI::ShowProgress(float shareOfStage) {
    const float caughtUp = loadingSliderBreaked ? Clamp01(breakResumeTimer / LOADING_BREAK_RESUME_DURATION) : 1;
    loadingSlider->SetValue((CurrentStage().start + Clamp01(shareOfStage) * CurrentStage().length) * caughtUp);
}

// --- the panels

void LoginUI::HideAllChildPanels() {
    LoginPanel* const panels[] = {firstloginPanel.Get(),     inputAccountPanel.Get(), guestEnterGamePanel.Get(),
                                  bindThirdpartyPanel.Get(), bindTipPanel.Get(),      logoutPanel.Get()};
    for (LoginPanel* panel : panels) panel->Hide();
    loadingSlider->Object().SetActive(false);
}

void LoginUI::ShowFirstLoginPanel() {
    HideAllChildPanels();
    firstloginPanel->Show();
}

void LoginUI::ShowNamePanel() {
    HideAllChildPanels();
    guestEnterGamePanel->Show([this] {
        LoginUIModel::hasCachedUserAccount = false;  // or the panel would sign in with the same account again
        // `BackButtonOnClick` has already hidden the name panel, so only the sign-in panel has to
        // be shown.
        firstloginPanel->Show();
    });
}

/// Shows why the sign-in has failed. Players who were logging in return to the sign-in panel.
void LoginUI::OnThirdpartyFailed(const std::string& message) {
    AnimMgr::PlayThirdLevelTip(message);
    // After a failed binding, the current panel stays open.
    if (NativeMessages::purpose == ThirdPartyAuthorizationPurpose::RegisterOrLogin) ShowFirstLoginPanel();
}
