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

/// How the client registers or logs in after connecting to the game server.
enum class ActionAfterConnected : int {
    None = 0,
    RegistGuestAccount = 1,
    RegistThirdpartyAccount = 2,
    GuestAccountLogin = 3,
    ThirdpartyAccountLogin = 4,
    ReviewAccountLogin = 5,
};

/// The state of the game, or the reason for closing the connection. This decides what happens after the connection has
/// closed, so set it before closing the connection.
enum class DisconnectStatus : int {
    BeforeLogin = 0,
    Login = 1,
    LoginFailed = 2,
    LoadingMap = 3,
    NormalPlayGaming = 4,
    SignOut = 5,
    /// The server has missed some of the client's reports.
    ErrorFlow = 6,
    Rollback = 7,  ///< the client's state is wrong, so the game data must be loaded again
    AccountAlreadyInGame = 8,
    AppStayTooLongInBackground = 9,
    SocketClosedWhenSending = 10,
};
/// True if the server accepts nothing more until the game has been loaded again.
constexpr bool IsEndedByServer(DisconnectStatus status) {
    return status == DisconnectStatus::ErrorFlow || status == DisconnectStatus::Rollback ||
           status == DisconnectStatus::AccountAlreadyInGame;
}

/// The steps from the start to the running game, which the login screen shows as progress.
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

/// Logs the player in after the start and after each reconnect, then loads or continues the game.
class LoginUIModel {
public:
    static const std::shared_ptr<AccountData>& UserAccount() { return userAccount; }
    static void SetUserAccount(std::shared_ptr<AccountData> account);
    /// Sets the account that the player has typed in.
    static void SetUserAccount(std::string_view account, std::string_view password, GameProto::Platform_type type);
    /// Returns the user id; 0 before the first login. Any thread may call this, but only the main thread may call
    /// `UserAccount`.
    static int UserID() { return userID; }
    /// Stores the user id in the current account. Call this when the server has sent the id.
    static void SetUserID(int id);

    static constinit ActionAfterConnected ActionAfterConnectedType;
    /// See `DisconnectStatus`. Any thread may set this.
    static constinit std::atomic<DisconnectStatus> StatusWhenDisconnected;
    /// Sets `StatusWhenDisconnected` and returns true. If the server has already ended the game or the player has
    /// signed out, changes nothing and returns false.
    static bool TryChangeStatus(DisconnectStatus next);
    static constinit bool IsFirstLogin;                      ///< true until this run of the game has loaded a map
    static constinit bool isRegisterLoginFirstLoadBaseCamp;  ///< true if a new player has not seen the home map yet
    static constinit bool hasCachedUserAccount;              ///< true if a saved account allows an automatic sign-in
    static std::string registerVersion;                      ///< game version in which the account was registered

    /// Logs in with a saved account, or shows the ways to sign in. Call this when the game's files are ready.
    static void Initialize();
    // Each of these sends the request for one `ActionAfterConnected`.
    static void RegisterGuestAccount();
    static void RegisterThridpartyAccount();
    static void GuestAccountLogin();
    static void ThirdpartyAccountLogin();
    static void ReviewAccountLogin();

    /// True if a guest has signed out on this device, or has tried another sign-in, and can sign in again.
    static bool KnowsGuest();
    /// Signs in as the guest whom this device remembers, or as a new player.
    static void SignInAsGuest();
    /// Signs the player out of this device. A guest's password is kept, so that the guest can sign in again.
    static void ForgetAccount();

    /// Call this after a successful sign-in on the platform. Depending on `purpose`, logs in with the platform account,
    /// binds the guest's account to it, or only stores the address of its picture.
    static void ThirdPartyAuthorizationCallBack(ThirdPartyAuthorizationPurpose purpose, GameProto::Platform_type type,
                                                const std::string& platformUid, const std::string& iconURL,
                                                const std::string& name);
    /// Binds the guest's account to this platform account.
    static void BindThirdparty(GameProto::Platform_type type, const std::string& platformUid,
                               const std::string& iconURL);
    /// Returns a text that tells the player why the server has refused the login.
    static std::string ErrorStatus(const GameProto::Login_response& response);

    /// Continues the login after the real-name check: asks the server for the number of the last report that it has
    /// received.
    static void SendRequestMsgId();
    static void StartLoadGameData();
    /// Opens the home map, or the chapter that was interrupted.
    static void StartGame();
    static std::string GetRandomName();

    static LoadingSliderTextType CurrentLoadingSliderTextType() { return loadingSliderTextType; }
    static void ChangeLoadingSliderTextType(LoadingSliderTextType newType);
    static constinit Event<void(LoadingSliderTextType)> Event_ChangeLoadingSliderTextType;

    static constinit Event<void()> Event_FirstLogin;       ///< raised when the player has to choose how to sign in
    static constinit Event<void()> Event_RegisterSucceed;  ///< raised when a new player has to choose a name
    static constinit Event<void(GameProto::Platform_type)> Event_BindThirdpartySucceed;
    static constinit Event<void(int userID)> Event_StartLoadGameData;
    /// Raised when the account's data has arrived after a login.
    static constinit Event<void(const AccountData&)> Event_GetAccountData;

    // These functions add sign-in buttons to the panels of the login window.
    static ThirdpartyButton& CreateWeChatButton(SceneObject& parent, std::function<void()> onClick);
    static ThirdpartyButton& CreateQQButton(SceneObject& parent, std::function<void()> onClick);
    static ThirdpartyButton& CreateAppleButton(SceneObject& parent, std::function<void()> onClick);
    static ThirdpartyButton& CreateChannelButton(SceneObject& parent, std::function<void()> onClick);

private:
    static constinit std::shared_ptr<AccountData> userAccount;
    static constinit std::atomic<int> userID;
    static constinit LoadingSliderTextType loadingSliderTextType;
};
