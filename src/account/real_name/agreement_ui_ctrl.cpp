/*
 * Runs a window with two panels: a brief one that asks for consent, and a detailed one that shows
 * either text. Showing the window starts on the brief panel; the static read functions go straight
 * to the detailed one. `asksForConsent` separates the two uses and decides whether the detailed
 * panel has its refuse and agree buttons and where the back button leads.
 */
#include "account/real_name/agreement_ui_ctrl.h"

#include "account/platform/zorv_game_call_native.h"
#include "core/build_settings.h"
#include "core/text/l10n_mgr.h"
#include "engine/device/device.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "storage/player_profile.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<AgreementUICtrl>;

namespace {
constexpr int kAgree = 30900002, kRefuse = 30900003, kView = 30900005, kPrivacyTitle = 30900006,
              kPrivacyText = 30900007, kBriefTitle = 30900008, kBriefText = 30900009, kAgreementTitle = 30900010,
              kAgreementText = 30900011;

/// The channel whose SDK also collects data, which the privacy policy has to mention.
constexpr int kChannelWithNotice = 26;
constexpr std::string_view kChannelNotice =
    "\n\n本游戏接⼊了⼩⽶游戏服务SDK，提供登录和⽀付以及实名制服务，所收集信息请阅读[1#《⼩⽶游戏服务隐私政策》]";
}  // namespace

void AgreementUICtrl::OnCreate() {
    // The titles of the two buttons only look swapped: in the layout, `viewUserAgreementButtonText` is on the privacy
    // policy's button, and `viewPrivacyAgreementButtonText` on the user agreement's.
    const std::pair<Ref<Label>, int> texts[] = {
        {briefTitleText, kBriefTitle},     {briefContentText, kBriefText},
        {viewUserAgreementText, kView},    {viewUserAgreementButtonText, kPrivacyTitle},
        {viewPrivacyAgreementText, kView}, {viewPrivacyAgreementButtonText, kAgreementTitle},
        {briefRefuseButtonText, kRefuse},  {detailRefuseButtonText, kRefuse},
        {briefAgreeButtonText, kAgree},    {detailAgreeButtonText, kAgree}};
    for (const auto& [label, id] : texts) label->SetText(L10NMgr::GetText(id));

    toUserAgreementButton->clicked.Add(this, &AgreementUICtrl::ShowUserAgreement);
    toPrivacyAgreementButton->clicked.Add(this, &AgreementUICtrl::ShowPrivacyPolicy);
    backButton->clicked.Add(this, &AgreementUICtrl::GoBack);
    for (const auto& button : {briefAgreeButton, detailAgreeButton}) button->clicked.Add(this, &AgreementUICtrl::Agree);
    for (const auto& button : {briefRefuseButton, detailRefuseButton}) button->clicked.Add(&Device::Quit);
    // Both arguments are ignored: whichever link in the text is pressed, the channel's privacy
    // page opens.
    detailContentText->linkPressed.Add(
        [](const std::string&, int) { Device::OpenAddress(BuildSettings::channelPrivacyPage); });
}

// Returns the window to asking for consent, whatever an earlier `Read` has set.
void AgreementUICtrl::OnShow() {
    UIBase::OnShow();
    AskForConsent(true);
    ShowBrief();
}

// `AskForConsent(false)` has to follow `ShowUI`, because `OnShow` sets the opposite. `showText`
// then replaces the brief panel with the chosen text.
void AgreementUICtrl::Read(void (AgreementUICtrl::*showText)()) {
    auto* window = UIMgr::ShowUI<AgreementUICtrl>("UserAgreementUI");
    if (!window) return;
    window->AskForConsent(false);
    (window->*showText)();
}

void AgreementUICtrl::ReadUserAgreement() {
    Read(&AgreementUICtrl::ShowUserAgreement);
}

void AgreementUICtrl::ReadPrivacyPolicy() {
    Read(&AgreementUICtrl::ShowPrivacyPolicy);
}

void AgreementUICtrl::AskForConsent(bool asks) {
    asksForConsent = asks;
    for (const auto& button : {detailRefuseButton, detailAgreeButton}) button->Object().SetActive(asks);
}

// A player who only reads came here without the brief panel, so going back closes the window.
void AgreementUICtrl::GoBack() {
    if (asksForConsent) {
        ShowBrief();
    } else {
        Hide();
    }
}

void AgreementUICtrl::ShowBrief() {
    agreementBrief->SetActive(true);
    agreementDetail->SetActive(false);
}

void AgreementUICtrl::ShowDetail(int titleId, std::string_view content) {
    agreementBrief->SetActive(false);
    agreementDetail->SetActive(true);
    detailTitleText->SetText(L10NMgr::GetText(titleId));
    detailContentText->SetText(content);
    // One scroll view serves both texts, so its position is set anew for each.
    detailScrollView->SetNormalizedPosition({0, 1});
}

void AgreementUICtrl::ShowUserAgreement() {
    ShowDetail(kAgreementTitle, L10NMgr::GetText(kAgreementText));
}

// The text is copied because the notice may be appended to it. On channel 26 the player sees both,
// elsewhere the text alone.
void AgreementUICtrl::ShowPrivacyPolicy() {
    std::string content(L10NMgr::GetText(kPrivacyText));
    if (static_cast<int>(ZorvGameCallNative::GetChannelID()) == kChannelWithNotice) content += kChannelNotice;
    ShowDetail(kPrivacyTitle, content);
}

// Consent is saved before the callback runs, so the callback can rely on it. The callback is kept
// and runs again at a later acceptance; without one, accepting just closes the window.
void AgreementUICtrl::Agree() {
    Hide();
    PlayerProfile::SaveUserAgreement(true);
    if (callback) callback();
}
