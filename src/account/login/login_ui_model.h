#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/event.h"

class SceneObject;
class ThirdpartyButton;
struct AccountData;
enum class ThirdPartyAuthorizationPurpose : int;

namespace GameProto {
class Login_response;
enum Platform_type : int;
}  // namespace GameProto

/// What the client sends once it is connected.
enum class ActionAfterConnected : int {
    None = 0,
    RegistGuestAccount = 1,
    RegistThirdpartyAccount = 2,
    GuestAccountLogin = 3,
    ThirdpartyAccountLogin = 4,
    ReviewAccountLogin = 5,
};

/// What a lost connection means. Whoever knows better says so before the connection ends.
enum class DisconnectStatus : int {
    BeforeLogin = 0,
    Login = 1,
    LoginFailed = 2,
    LoadingMap = 3,
    NormalPlayGaming = 4,
    SignOut = 5,
    ErrorFlow = 6,  ///< the server misses reports
    Rollback = 7,   ///< the client's state is wrong and must come from the server again
    AccountAlreadyInGame = 8,
    AppStayTooLongInBackground = 9,
    SocketClosedWhenSending = 10,
};
/// The server has refused or missed a report, or let another device in: what the running game does counts no more.
constexpr bool IsEndedByServer(DisconnectStatus status) {
    return status == DisconnectStatus::ErrorFlow || status == DisconnectStatus::Rollback ||
           status == DisconnectStatus::AccountAlreadyInGame;
}

/// How far the way into the game is; the login screen shows it.
enum class LoadingSliderTextType : int {
    None = 0,
    RequestVersionControl = 1,
    RequestAnnouncement = 2,
    DownloadingVerifyInfo = 3,
    Verifying = 4,
    DownloadingHotPatch = 5,
    ConnectingGameSever = 6,
    FetchTimestamp = 7,
    Logining = 8,
    FetchMessageID = 9,
    FetchGameDataFromServer = 10,
    LoadingGameData = 11,
};

/// The way from the finished start-up to the player's data: which account, the login, the real-name gate, and the
/// reports that the server still misses. A first login, a return and every reconnect take the same way.
class LoginUIModel {
public:
    static const std::shared_ptr<AccountData>& UserAccount() { return userAccount; }
    static void SetUserAccount(std::shared_ptr<AccountData> account);
    /// What the player typed.
    static void SetUserAccount(std::string_view account, std::string_view password, GameProto::Platform_type type);
    /// The account's number; 0 before the first login. Any thread may ask, unlike for the account itself.
    static int UserID() { return userID; }
    /// The server has numbered the account.
    static void SetUserID(int id);

    static constinit ActionAfterConnected ActionAfterConnectedType;
    /// Any thread may say what a loss would mean.
    static constinit std::atomic<DisconnectStatus> StatusWhenDisconnected;
    /// For the game's own steps, which must not hide why the connection is about to end: false if the server has
    /// refused something or let another device in, or the player signs out.
    static bool TryChangeStatus(DisconnectStatus next);
    static constinit bool IsFirstLogin;                      ///< no map has been loaded in this run
    static constinit bool isRegisterLoginFirstLoadBaseCamp;  ///< a new player has not seen his home map yet
    static constinit bool hasCachedUserAccount;              ///< the device knew the player at the start
    static std::string registerVersion;                      ///< of the application that made the account

    /// Once the game's files are ready: logs a known player in, or lets a new one choose.
    static void Initialize();
    // What is sent after connecting, one for each `ActionAfterConnected`.
    static void RegisterGuestAccount();
    static void RegisterThridpartyAccount();
    static void GuestAccountLogin();
    static void ThirdpartyAccountLogin();
    static void ReviewAccountLogin();

    /// A guest has signed out on this device, who needs nothing but his button to come back.
    static bool KnowsGuest();
    /// Signs in as the guest that the device knows, or as a new player.
    static void SignInAsGuest();
    /// Forgets who is logged in. Only the device can open a guest's garden, so his key to it stays.
    static void ForgetAccount();

    /// The platform has told who the player is.
    static void ThirdPartyAuthorizationCallBack(ThirdPartyAuthorizationPurpose purpose, GameProto::Platform_type type,
                                                const std::string& platformUid, const std::string& iconURL,
                                                const std::string& name);
    /// Makes the guest's account one of this platform.
    static void BindThirdparty(GameProto::Platform_type type, const std::string& platformUid,
                               const std::string& iconURL);
    /// Why the server refused, for the player.
    static std::string ErrorStatus(const GameProto::Login_response& response);

    /// Goes on behind the real-name gate: asks which reports the server has.
    static void SendRequestMsgId();
    static void StartLoadGameData();
    /// Leaves the login screen for the home map, or for the chapter that was interrupted.
    static void StartGame();
    static std::string GetRandomName();

    static LoadingSliderTextType CurrentLoadingSliderTextType() { return loadingSliderTextType; }
    static void ChangeLoadingSliderTextType(LoadingSliderTextType newType);
    static constinit Event<void(LoadingSliderTextType)> Event_ChangeLoadingSliderTextType;

    static constinit Event<void()> Event_FirstLogin;       ///< the player has to choose how to sign in
    static constinit Event<void()> Event_RegisterSucceed;  ///< a new player has to choose his name
    static constinit Event<void(GameProto::Platform_type)> Event_BindThirdpartySucceed;
    static constinit Event<void(int userID)> Event_StartLoadGameData;
    /// The server has told everything about the account.
    static constinit Event<void(const AccountData&)> Event_GetAccountData;

    // Sign-in buttons for the panels of the login window.
    static ThirdpartyButton& CreateWeChatButton(SceneObject& parent, std::function<void()> onClick);
    static ThirdpartyButton& CreateQQButton(SceneObject& parent, std::function<void()> onClick);
    static ThirdpartyButton& CreateAppleButton(SceneObject& parent, std::function<void()> onClick);
    static ThirdpartyButton& CreateChannelButton(SceneObject& parent, std::function<void()> onClick);

private:
    static constinit std::shared_ptr<AccountData> userAccount;
    static constinit std::atomic<int> userID;
    static constinit LoadingSliderTextType loadingSliderTextType;
};
