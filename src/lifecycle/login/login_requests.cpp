// The part of `LoginUIModel` that registers players, logs them in and binds their accounts.

#include <cmath>
#include <optional>

#include "account/analytics/adjust_model.h"
#include "account/analytics/solar_engine_sdk_mgr.h"
#include "account/analytics/tdga_model.h"
#include "account/notices/inform_ui.h"
#include "account/platform/zorv_game_call_native.h"
#include "account/web/text_filter.h"
#include "core/app/game_config.h"
#include "core/app/running_game.h"
#include "core/player/account_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/listener.h"
#include "engine/device/device.h"
#include "engine/draw/window.h"
#include "features/hit_brick/hit_brick_activity_ui_model.h"
#include "features/main/profile/user_infor_model.h"
#include "lifecycle/interruptions.h"
#include "lifecycle/login/delete_account_ui.h"
#include "lifecycle/login/login_steps.h"
#include "lifecycle/login/login_ui_model.h"
#include "lifecycle/version_control.h"
#include "net/net_mgr.h"
#include "net/reports/other_device.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "protocol/print.h"
#include "storage/player_profile.h"
#include "ui/dialogs/question.h"
#include "ui/windows/ui_mgr.h"

using namespace GameProto;
using Bridge = ZorvGameCallNative;

namespace {

// Selects where `Store` saves the account and which old credentials `TakeCredentials` removes.
enum class AccountKind : int { Guest, Review, Thirdparty };

constexpr int kOtherDeviceTitle = 20300017, kOtherDeviceText = 20300018, kOtherDeviceButton = 20300019;

// Links a refused status to the id of a localized text. Without a `ban`, the row matches whatever
// error code the answer has.
struct Refusal {
    Login_status status;
    int text;
    std::optional<Ban_state> ban = {};
};
// `ErrorStatus` takes the first row that matches. The rows for `LOGIN_STATUS_ERROR_STATUS` differ
// only in the ban, so a ban that is not listed here matches none of them.
constexpr Refusal kRefusals[] = {
    {LOGIN_STATUS_ERROR_STATUS, 20300005, BAN_STATE_CHEAT},
    {LOGIN_STATUS_ERROR_STATUS, 20300006, BAN_STATE_SPAM},
    {LOGIN_STATUS_ERROR_STATUS, 20300015, BAN_STATE_DATA_LOCK},
    {LOGIN_STATUS_ERROR_STATUS, 20300016, BAN_STATE_BANNED_CHEAT},
    {LOGIN_STATUS_ACCOUNT_PASSWORD_ERR, 20400012},
    {LOGIN_STATUS_BIND_ERR, 20500007},
    {LOGIN_STATUS_STRING_ERR, 20400007},
    {LOGIN_STATUS_SERVER_TIMER_OUT, 20400009},
    {LOGIN_STATUS_ERROR_PLATFORM, 20600010},
    {LOGIN_STATUS_BIND_INFORMATION_ERR, 20500006},
};

// What the player asked to bind, kept until the answer arrives, because `BindFinish` writes it to
// the account only on success.
struct Binding {
    Platform_type type;
    std::string platformUid;
};
// Shared by all calls of `BindThirdparty`, so that a second binding can be turned away while the
// first is waiting.
constinit Request<Login_response> bindRequest;

// Dereferences without a check, so an account must be set before anything here is sent or handled.
AccountData& Account() {
    return *LoginState::UserAccount();
}

// --- asking

bool IsPad() {
    constexpr float kSmallestPad = 7;  // inches
    const Vec2 screen = GameWindow::Size();
    // Divides the diagonal in pixels by the pixels per inch. For example, 2560 x 1600 at 320 dpi
    // is about 3019 / 320 = 9.4 inches, a pad, while 2400 x 1080 at 400 dpi is about 6.6 inches,
    // not a pad.
    return std::hypot(screen.x, screen.y) / Device::Get().dpi >= kSmallestPad;
}

// Fills in what the registration and login requests have in common. The callers add the
// credentials and whatever else their command needs.
Login_event NewEvent(Platform_type type) {
    Login_event event;
    event.set_type(type);
    event.set_version(Bridge::GetAppVersionNumber());
    event.set_remarks(Bridge::GetDeviceInfo());
    event.set_tunnel(VersionControl::TunnelID);
    event.set_equipment(Bridge::GetEquipmentTag());
    event.set_test_pack(GameConfig::IsSandbox());
    event.set_imei(Bridge::GetIMEIId());
    event.set_oaid(Bridge::GetOAID());
    return event;
}

// Sends a registration or login and does the shared bookkeeping before `finish` sees the answer:
// it ends the wait begun here and resets or raises `refusedLogins`. Bindings go through
// `bindRequest` instead and don't touch that count.
int Send(int cmd, const google::protobuf::Message& request, std::function<void(const Login_response&)> finish) {
    OtherDevice::BeforeLogin();
    LoginSteps::BeginWait();
    return NetMgr::Send(cmd, request, [cmd, finish](int, const Reply& reply, bool) {
        LoginSteps::EndWait();
        const auto& response = reply.As<Login_response>();
        const Login_status status = response.status();
        if (status == LOGIN_STATUS_LOGIN_SUCCESS || status == LOGIN_STATUS_REGISTER_SUCCESS) {
            LoginSteps::refusedLogins = 0;
            NetMgr::EndLogin();
        } else if (cmd == CmdProto::LoginCmdPlatformCheck || status == LOGIN_STATUS_ACCOUNT_PASSWORD_ERR) {
            // Don't count a guest's other refusals, which may be passing errors: after two refusals, the guest button
            // begins a new game and replaces the guest's only password.
            ++LoginSteps::refusedLogins;
        }
        finish(response);
    });
}

// --- helpers for handling the server's answers

void Store(AccountKind kind) {
    // Saves the whole account as it is in memory, so the caller must have updated its fields
    // first.
    switch (kind) {
        case AccountKind::Guest:
            return PlayerProfile::SaveGuestAccountData(Account());
        case AccountKind::Review:
            return PlayerProfile::SaveReviewAccountData(Account());
        case AccountKind::Thirdparty:
            return PlayerProfile::SaveThirdpartyAccount(Account());
    }
}

// Takes the response by value, so that the password and token can be removed before the text goes
// to the log and to analytics, while the caller's response keeps them.
void ReportMissingUserID(Login_response response) {
    response.clear_password();
    response.clear_token();
    const std::string text = "登陆成功服务端回复UserId=0," + MessageLogText(response);
    Debug::LogException(std::make_exception_ptr(std::runtime_error(text)));
    TDGAModel::UserErrorEvent(SelfEvent::GAME_CLICENT_RUN_EX, text);
}

// Accepts 1 to 1024 bytes: a credential of 1024 bytes passes, one of 1025 does not.
bool CanLogInWith(const std::string& credential) {
    constexpr std::size_t kLongest = 1024;
    return !credential.empty() && credential.size() <= kLongest;
}

/// Stores the credentials from the answer in `account`, after removing those of another player. Skips empty and
/// overlong ones, with which a guest could never log in again.
void TakeCredentials(const Login_response& response, AccountKind kind, AccountData& account) {
    // If the account in memory has the id 7 and the answer has 9, the fields that this kind of
    // login did not use belong to player 7. A platform login therefore drops the account and
    // password, and the other kinds drop the platform id. The lines below then fill in what the
    // answer provides.
    if (account.userID != static_cast<int>(response.user_id())) {
        if (kind == AccountKind::Thirdparty) {
            account.account.clear();
            account.password.clear();
        } else {
            account.platformUID.clear();
        }
    }
    // Keep the old type if the server sends a value that is unknown to this build.
    if (Platform_type_IsValid(response.type())) account.type = response.type();
    if (CanLogInWith(response.account())) account.account = response.account();
    if (CanLogInWith(response.password())) account.password = response.password();
    if (CanLogInWith(response.platform_uid())) account.platformUID = response.platform_uid();
}

// Copies a successful answer into the account, saves it and then announces it. The name is left
// alone, because `Registered` chooses it beforehand and a returning player keeps the present one.
void UpdateUserAccountInfoExceptName(const Login_response& response, AccountKind kind) {
    AccountData& account = Account();
    // Must precede `SetUserID`, because it compares the previous user id with the one in the
    // answer.
    TakeCredentials(response, kind, account);
    LoginUIModel::SetUserID(static_cast<int>(response.user_id()));
    if (response.user_id() == 0) ReportMissingUserID(response);
    account.version = Bridge::GetAppVersionNumber();
    account.remarks = Bridge::GetDeviceInfo();
    account.Birthday = response.birthdate();
    account.MothlyRecharge = static_cast<int>(response.month_recharge());
    RunningGame::FinalPlatformType = response.type();
    LoginState::registerVersion = response.register_version();
    // Save only now, when the fields above are up to date.
    Store(kind);
    TDGAModel::CreateProfile();
    LoginUIModel::Event_GetAccountData(account);
    // only after the event, which resets the features if another player has signed in
    HitBrickActivityUIModel::LoadDataForServer(response.token());
}

// Ends a failed registration or login: marks the status as `LoginFailed` and shows the reason.
// `VersionControl::RequestGameControl` is handed to the window as its callback. The title is empty
// except after a platform check, which passes the user id.
void Refused(const Login_response& response, const std::string& title = "") {
    LoginState::StatusWhenDisconnected = DisconnectStatus::LoginFailed;
    if (auto* window = UIMgr::ShowUI<InformUI>("InformUI")) {
        window->SetDetail(title, LoginUIModel::ErrorStatus(response), [] { VersionControl::RequestGameControl(); });
    }
}

// --- a new player

void SaveNewUserEndTime() {
    PlayerProfile::SaveNewUserEndTime(EndOfUtcDaySecond() - 1);
}

// Sets up a new player, then continues with the second half of the login in `RequestMsgID`. The
// name must be settled before `UpdateUserAccountInfoExceptName`, which saves the account.
void Registered(const Login_response& response, AccountKind kind) {
    const std::string platform = DisplayName(response.type());
    AdjustModel::SendAdjustEventRepeat(AdjustModel::Adjust_Event_Register_Succeed);
    Bridge::EventRegister(platform, true);
    Bridge::EventSetUserId(std::to_string(response.user_id()));
    // The player keeps this name if the game is closed before a name is chosen.
    const bool hasName = Account().HasName() && TextFilter::IsValidName(Account().UserName);
    // A guest gets a random name in any case. A platform player gets one only if the platform's
    // name is missing or not valid.
    if (kind == AccountKind::Guest || !hasName) Account().UserName = LoginUIModel::GetRandomName();
    if (kind == AccountKind::Guest) {
        Bridge::EventLogin(platform, true);
    } else if (PlayerProfile::LoadFristEnterLoginIn() == 0) {
        // The saved mark lets this event be sent only once, at the first registration with a
        // platform account.
        TDGAModel::UserDefineEvent(SelfEvent::FRIST_ENTER_LOGININ, "");
        PlayerProfile::SaveFristEnterLoginIn(1);
    }
    // Set before `RequestMsgID`, because the handler of its answer clears leftover reports for a
    // new player, and `GoOn` later asks for a name instead of loading the game.
    LoginSteps::isRegisterLogin = LoginState::isRegisterLoginFirstLoadBaseCamp = true;
    UpdateUserAccountInfoExceptName(response, kind);
    OtherDevice::AfterRegistration();
    LoginSteps::RequestMsgID();
    if (kind == AccountKind::Thirdparty) UserInforModel::RecordThirdPartyAccountRegister();
    TDGAModel::OnRegister();
    SaveNewUserEndTime();
}

// --- a returning player

void CheckIsDeletingAccount(const Login_response& response, std::function<void(const Login_response&)> goOn) {
    // A time of 0 means that no deletion is planned, so the login goes on at once. Otherwise, if
    // the server time is 1000, a deletion time of 1000 shows the account as deleted and ends the
    // login here, while 1001 starts the countdown and holds the login.
    if (response.delete_time() < 1) return goOn(response);
    if (TimerMgr::GetSeconds() >= response.delete_time()) {
        UIMgr::ShowUI("DeleteAccountUI");
    } else {
        // The lambda captures copies of `response` and `goOn`, because the player may decide long
        // after this answer has been handled.
        UIMgr::ShowUI("DeleteAccountUI",
                      DeleteAccountUI::HeldLogin{static_cast<int>(response.delete_time()), [=] { goOn(response); }});
    }
}

void AskToRestart() {
    const Information playedElsewhere{.title = L10NMgr::GetText(kOtherDeviceTitle),
                                      .content = L10NMgr::GetText(kOtherDeviceText),
                                      .button = L10NMgr::GetText(kOtherDeviceButton)};
    playedElsewhere.Show(&Device::Quit);
}

// Continues the login of an existing player. It runs directly after the answer or, if a deletion
// was planned, after the player has cancelled it.
void LoggedIn(const Login_response& response, AccountKind kind) {
    // During a silent reconnect the old game is still in memory. If the account was used on other
    // equipment meanwhile, that game may be outdated and must not be continued.
    if (RunningGame::IsAutoReconnecting && !response.is_same_equipment()) {
        LoginSteps::DropRunningGame();
        if (kind == AccountKind::Thirdparty) AskToRestart();
    }
    if (kind == AccountKind::Thirdparty) {
        Bridge::EventSetUserId(std::to_string(response.user_id()));
        LoginState::ActionAfterConnectedType = ActionAfterConnected::ThirdpartyAccountLogin;
    } else {
        // A guest or review login replaces the platform login, so its saved account is removed.
        PlayerProfile::DeleteKey(PlayerProfile::KeyThirdpartyAccount);
    }
    Bridge::EventLogin(DisplayName(response.type()), true);
    // Clears what an unfinished registration may have left. Otherwise `RequestMsgIDFinish` would
    // delete this player's waiting reports, and `GoOn` would ask for a new name.
    LoginSteps::isRegisterLogin = false;
    UpdateUserAccountInfoExceptName(response, kind);
    // Must come before `RequestMsgID`, because the handler of its answer asks `OtherDevice`
    // whether the game's state is in doubt.
    OtherDevice::AfterLogin(response.is_same_equipment());
    TDGAModel::OnLogin();
    LoginSteps::RequestMsgID();
}

void LoginSucceeded(const Login_response& response, AccountKind kind) {
    CheckIsDeletingAccount(response, [kind](const Login_response& held) { LoggedIn(held, kind); });
}

// --- signing in: as a new guest, with a platform account, with a password

void GuestRegisterFinish(const Login_response& response) {
    // The status alone is not enough, since a guest has nothing but the account and password from
    // this answer to log in with later.
    const bool isRegistered = response.status() == LOGIN_STATUS_REGISTER_SUCCESS;
    if (isRegistered && CanLogInWith(response.account()) && CanLogInWith(response.password())) {
        return Registered(response, AccountKind::Guest);
    }
    // The status is changed in a copy, so that `ErrorStatus` finds the text for
    // `LOGIN_STATUS_ACCOUNT_PASSWORD_ERR` instead of naming a success.
    Login_response refusal = response;
    // treat a registration without usable credentials as refused, because the guest could never log in again
    if (isRegistered) refusal.set_status(LOGIN_STATUS_ACCOUNT_PASSWORD_ERR);
    Refused(refusal);
    Bridge::EventRegister(DisplayName(response.type()), false);
}

// The server decides whether a platform account is new, so one request can end in a registration
// or a login. After a refusal it is not known which it would have been, and both are reported as
// failed.
void PlatformCheckFinish(const Login_response& response) {
    if (response.status() == LOGIN_STATUS_REGISTER_SUCCESS) return Registered(response, AccountKind::Thirdparty);
    if (response.status() == LOGIN_STATUS_LOGIN_SUCCESS) return LoginSucceeded(response, AccountKind::Thirdparty);
    Refused(response, std::to_string(response.user_id()));
    Bridge::EventRegister(DisplayName(response.type()), false);
    Bridge::EventLogin(DisplayName(response.type()), false);
}

void SendPlatformCheck() {
    Login_event event = NewEvent(Account().type);
    event.set_platform(Account().platformUID);
    event.set_country(Bridge::GetCountryShortName());
    event.set_url(Account().thirdPartyAvatar);
    Send(CmdProto::LoginCmdPlatformCheck, event, &PlatformCheckFinish);
}

// `cmd` selects the check on the server, and `kind` selects where the account is saved after a
// success. The event type is `PLATFORM_TYPE_ACCOUNT` for guests and reviewers alike.
void SendPassword(int cmd, AccountKind kind) {
    Login_event event = NewEvent(PLATFORM_TYPE_ACCOUNT);
    event.set_account(Account().account);
    event.set_password(Account().password);
    Send(cmd, event, [kind](const Login_response& response) {
        if (response.status() == LOGIN_STATUS_LOGIN_SUCCESS) return LoginSucceeded(response, kind);
        Refused(response);
        Bridge::EventLogin(DisplayName(response.type()), false);
    });
}

/// Handles the answer to a request to bind a platform account. The game goes on even after a refusal.
void BindFinish(const Login_response& response, const Binding& binding) {
    // Does not use `Refused`, which would mark the login as failed although the player is still
    // logged in.
    if (response.status() != LOGIN_STATUS_BIND_SUCCESS) {
        if (auto* window = UIMgr::ShowUI<InformUI>("InformUI"))
            window->SetDetail("", LoginUIModel::ErrorStatus(response));
        return;
    }
    // The account changes only after a success, so a refused binding leaves the present login as
    // it was.
    Account().type = binding.type;
    Account().platformUID = binding.platformUid;
    if (!Account().thirdPartyAvatar.empty()) PlayerModel::ModifyAvatarUrl(Account().thirdPartyAvatar);
    // Clear before storing, so that this cannot remove the account saved in the next line.
    PlayerProfile::ClearAccountData();
    Store(AccountKind::Thirdparty);
    LoginState::Event_BindThirdpartySucceed(binding.type);
    LoginState::registerVersion = response.register_version();
}

}  // namespace

// Abandons the game in memory and returns to the login window, so that the data can be loaded
// again. `LoggedIn` and `GoOn` call it during a reconnect, and `Event_ReloadWanted` triggers it
// from elsewhere.
void LoginSteps::DropRunningGame() {
    Interruptions::PrepareBeforeReloadGameData();
    Interruptions::DropTimers();
    // Must come before `LoginUI` is shown, or that window would be hidden too.
    UIMgr::HideAllUI();
    UIMgr::ShowUI("LoginUI");
    // Set this last: hiding `AutoReconnectUI` above runs its `OnHide`, which replaces `Login` with
    // `NormalPlayGaming`.
    LoginState::StatusWhenDisconnected = DisconnectStatus::Login;
}
static const Listener dropsGame{RunningGame::Event_ReloadWanted, &LoginSteps::DropRunningGame};

// Sends no credentials, because the server creates them. `GuestRegisterFinish` checks that they
// are usable before it accepts the registration.
void LoginUIModel::RegisterGuestAccount() {
    Login_event event = NewEvent(IsPad() ? PLATFORM_TYPE_GUEST_PAD : PLATFORM_TYPE_GUEST_ANDROID);
    event.set_country(Bridge::GetCountryShortName());
    event.set_time(static_cast<std::uint64_t>(TimerMgr::GetSeconds()));
    Send(CmdProto::LoginCmdGuestRegister, event, &GuestRegisterFinish);
}

// Sends the same request as `ThirdpartyAccountLogin`, but without starting the analytics SDKs or
// setting the device id first.
void LoginUIModel::RegisterThridpartyAccount() {
    SendPlatformCheck();
}

void LoginUIModel::ThirdpartyAccountLogin() {
    AdjustModel::InitSdk();
    SolarEngineSDKMgr::InitSdk();
    Bridge::SetUDID(Device::UniqueId());
    SendPlatformCheck();
}

// Logs in with the account and password in memory, which must already be those of the guest.
void LoginUIModel::GuestAccountLogin() {
    SendPassword(CmdProto::LoginCmdAccountPasswordLogin, AccountKind::Guest);
}

void LoginUIModel::ReviewAccountLogin() {
    SendPassword(CmdProto::LoginCmdIOSCheckLogin, AccountKind::Review);
}

void LoginUIModel::BindThirdparty(Platform_type type, const std::string& platformUid, const std::string& iconURL) {
    // Only one binding may be under way. A second call is logged and dropped, and the caller is
    // not told.
    if (bindRequest.IsWaiting()) return Debug::Log("绑定消息已经发送！！ 未收到服务器回复？");
    Login_bind_event event;
    event.set_account(Account().account);
    event.set_type(type);
    event.set_platform_uid(platformUid);
    event.set_icon_url(iconURL);
    // The type and id are copied into the callback, because the parameters are references that may
    // no longer be valid when the answer arrives.
    bindRequest.Send(CmdProto::LoginCmdThirdPartyBind, event,
                     [binding = Binding{type, platformUid}](const auto& answer) {
                         // Without a message the account stays unchanged and no window is opened
                         // here.
                         if (answer.Message()) BindFinish(*answer.Message(), binding);
                     });
}

std::string LoginUIModel::ErrorStatus(const Login_response& response) {
    for (const auto& [status, text, ban] : kRefusals) {
        // For example, `LOGIN_STATUS_ERROR_STATUS` with `BAN_STATE_SPAM` skips the first row
        // because of its ban and returns text 20300006.
        if (status == response.status() && (!ban || ban == response.error_code())) return L10NMgr::GetText(text);
    }
    // Reached for a status or ban without a row, so the player sees the name of the status rather
    // than an empty text.
    return DisplayName(response.status());
}
