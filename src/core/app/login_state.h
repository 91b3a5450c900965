#pragma once

#include <atomic>
#include <memory>
#include <string>

#include "engine/base/event.h"

struct AccountData;

namespace GameProto {
enum Platform_type : int;
}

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

/// What every folder may know about the player's login. `LoginUIModel` logs in.
class LoginState {
public:
    static const std::shared_ptr<AccountData>& UserAccount() { return userAccount; }
    /// Returns the user id; 0 before the first login. Any thread may call this, but only the main thread may call
    /// `UserAccount`.
    static int UserID() { return userID; }

    static constinit ActionAfterConnected ActionAfterConnectedType;
    /// See `DisconnectStatus`. Any thread may set this.
    static constinit std::atomic<DisconnectStatus> StatusWhenDisconnected;
    /// Sets `StatusWhenDisconnected` and returns true. If the server has already ended the game or the player has
    /// signed out, changes nothing and returns false.
    static bool TryChangeStatus(DisconnectStatus next);
    static constinit bool IsFirstLogin;                      ///< true until this run of the game has loaded a map
    static constinit bool isRegisterLoginFirstLoadBaseCamp;  ///< true if a new player has not seen the home map yet
    static std::string registerVersion;                      ///< game version in which the account was registered

    static LoadingSliderTextType CurrentLoadingSliderTextType() { return loadingSliderTextType; }
    static void ChangeLoadingSliderTextType(LoadingSliderTextType newType);
    static constinit Event<void(LoadingSliderTextType)> Event_ChangeLoadingSliderTextType;

    static constinit Event<void(GameProto::Platform_type)> Event_BindThirdpartySucceed;

protected:
    static constinit std::shared_ptr<AccountData> userAccount;
    static constinit std::atomic<int> userID;

private:
    static constinit LoadingSliderTextType loadingSliderTextType;
};
