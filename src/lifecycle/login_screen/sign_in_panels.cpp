/*
 * Builds the two sign-in panels and starts the sign-in that the player chooses. `SignInPanel`
 * holds what both share: the links, the row of platform buttons and the consent test. Its buttons
 * call the virtual `SignIn`, so each panel decides which conditions apply before
 * `ThirdpartyAuthorize` starts the platform's sign-in. `Created` connects the buttons, while
 * `Show` updates what can differ from one showing to the next.
 */
#include "lifecycle/login_screen/sign_in_panels.h"

#include "account/analytics/tdga_model.h"
#include "account/platform/zorv_game_call_native.h"
#include "account/real_name/agreement_ui_ctrl.h"
#include "account/web/server_choice.h"
#include "core/app/game_config.h"
#include "engine/base/debug.h"
#include "engine/base/files.h"
#include "engine/device/device.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "lifecycle/login/login_ui_model.h"
#include "lifecycle/login_screen/input_account_panel.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"
#include "storage/storage_notices.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/toast.h"

using namespace GameProto;
using Bridge = ZorvGameCallNative;

template class RegisterClass<FirstLoginUI>;
template class RegisterClass<LogoutPanel>;

static bool IsIPhone() {
    return Device::Get().platform == "iOS";
}

/// True if a guest's account is saved on this device, signed in or signed out.
static bool HadGuest() {
    return LoginUIModel::KnowsGuest() || PlayerProfile::HasKey(PlayerProfile::KeyGuestAccount);
}

/// True if the device can remember a new account. If not, the next start would begin another garden, so this asks the
/// player to free space.
static bool CanRememberAccount() {
    // `CheckThatItCanSave` reports a failure by throwing. Here that becomes a log entry, a toast
    // and `false`, so that callers can simply return before they have started anything.
    try {
        CheckThatItCanSave(Folders::persistent);
        return true;
    } catch (const std::exception& error) {
        Debug::LogError(error.what());
        ShowToast(kSaveFailedText);
        return false;
    }
}

/// Id of the privacy policy's link in `privacyText`.
constexpr int kPrivacyPolicy = 1;

void SignInPanel::Created() {
    privacyText->linkPressed.Add([](const std::string&, int id) {
        if (id == kPrivacyPolicy) {
            AgreementUICtrl::ReadPrivacyPolicy();
        } else {
            AgreementUICtrl::ReadUserAgreement();
        }
    });
}

void SignInPanel::CreatePlatformButtons() {
    // Makes a click handler for one platform. It holds a plain `this`, so the buttons must not
    // outlive the panel.
    const auto with = [this](Platform_type platform) { return [this, platform] { SignIn(platform); }; };
    const Platform_type channel = Bridge::GetChannelID();
    // The order of the tests matters. An iPhone gets Apple and WeChat buttons whatever its channel
    // is. The `PLATFORM_TYPE_MYAPP` channel offers two platforms, so its buttons pass their own
    // values instead of the channel's. Other channels get a single button.
    if (IsIPhone()) {
        LoginUIModel::CreateAppleButton(*buttonRow, with(PLATFORM_TYPE_APPLE));
        LoginUIModel::CreateWeChatButton(*buttonRow, with(channel));
    } else if (channel == PLATFORM_TYPE_MYAPP) {
        LoginUIModel::CreateWeChatButton(*buttonRow, with(PLATFORM_TYPE_MYAPP_WECHAT));
        LoginUIModel::CreateQQButton(*buttonRow, with(PLATFORM_TYPE_MYAPP_QQ));
    } else if (Bridge::GetChannelLoginType() == PlatformLoginType::Weixin) {
        LoginUIModel::CreateWeChatButton(*buttonRow, with(channel));
    } else {
        LoginUIModel::CreateChannelButton(*buttonRow, with(channel));
    }
}

bool SignInPanel::HasAgreed() const {
    if (!privacyToggle->IsChecked()) AnimMgr::PlayThirdLevelTip("注册/登录前，请先阅读并同意隐私政策和用户协议");
    return privacyToggle->IsChecked();
}

void SignInPanel::AccountButtonOnClick() {
    // `Show` is virtual: if the input panel runs this callback for `FirstLoginUI`, the whole
    // `Show` below runs again, including its automatic sign-in.
    inputAccountPanel->Show([this] { Show(); });
    Hide();
}

// --- the first login

void FirstLoginUI::Created() {
    SignInPanel::Created();
    guestButton->clicked.Add(this, &FirstLoginUI::GuestButtonOnClick);
    accountButton->clicked.Add({this, [this] { AccountButtonOnClick(); }});
    accountButton->Object().SetActive(IsIPhone());
    liveButton->clicked.Add({this, [this] { liveSignInArea->SetActive(!liveSignInArea->IsActiveInTree()); }});
    liveButton->Object().SetActive(GameConfig::IsLiveShow());
    liveSignInArea->SetActive(false);
    CreatePlatformButtons();
}

void FirstLoginUI::Show() {
    SignInPanel::Show();
    // A new player sees no guest button here unless the game has been redirected to the review
    // server.
    guestButton->Object().SetActive(ServerChoice::RedirectToReview || HadGuest());
    const Platform_type channel = Bridge::GetChannelID();
    // Sets the box both ways, so an earlier tick is removed if neither condition holds. It must
    // come before `SignIn`, which stops when the box is empty. Since `SignIn` hides the panel for
    // platforms other than Apple, `Show` may end with the panel hidden again.
    privacyToggle->SetChecked(channel == Bridge::ZorvCloudGame || LoginUIModel::hasCachedUserAccount);
    if (privacyToggle->IsChecked()) SignIn(channel);
}

void FirstLoginUI::SignIn(Platform_type platform) {
    // Consent is tested first, so a player who hasn't agreed sees only that message and the
    // storage isn't tested. A press that fails either test starts neither the analytics nor the
    // authorization.
    if (!HasAgreed() || !CanRememberAccount()) return;
    const bool isApple = platform == PLATFORM_TYPE_APPLE;
    TDGAModel::TaklingDataInit();
    // During an Apple sign-in the panel stays, so the other buttons remain within reach.
    if (!isApple) Hide();
    Bridge::ThirdpartyAuthorize(ThirdPartyAuthorizationPurpose::RegisterOrLogin, platform);
    TDGAModel::UserDefineEvent(isApple ? SelfEvent::APPLE_REGISTRATION : SelfEvent::THIRDPARTY_REGISTRATION, "");
}

void FirstLoginUI::GuestButtonOnClick() {
    if (!CanRememberAccount()) return;
    TDGAModel::TaklingDataInit();
    // Asked before `SignInAsGuest`, so that a returning guest isn't reported as a new
    // registration.
    if (!LoginUIModel::KnowsGuest()) TDGAModel::UserDefineEvent(SelfEvent::GUEST_REGISTRATION, "");
    LoginUIModel::SignInAsGuest();
    Hide();
}

// --- after a sign-out

void LogoutPanel::Created() {
    SignInPanel::Created();
    guestButton->clicked.Add({this, [] { LoginUIModel::SignInAsGuest(); }});
    // Borrows the channel button's look for signing in with an account. It is created before the
    // platform buttons and so comes before them in the row.
    if (IsIPhone()) LoginUIModel::CreateChannelButton(*buttonRow, [this] { AccountButtonOnClick(); });
    CreatePlatformButtons();
}

void LogoutPanel::Show() {
    SignInPanel::Show();
    // Stricter than the first login: neither the saved guest key nor the review server is enough
    // to show this button.
    guestButton->Object().SetActive(LoginUIModel::KnowsGuest());
}

void LogoutPanel::SignIn(Platform_type platform) {
    // On an iPhone, WeChat works without the tick but Apple needs it. On other devices each
    // platform needs it.
    const bool isExempt = IsIPhone() && platform != PLATFORM_TYPE_APPLE;
    if (!isExempt && !HasAgreed()) return;
    // Set before the authorization starts, so that it is in place whenever the answer arrives.
    LoginState::ActionAfterConnectedType = ActionAfterConnected::ThirdpartyAccountLogin;
    Bridge::ThirdpartyAuthorize(ThirdPartyAuthorizationPurpose::RegisterOrLogin, platform);
}
