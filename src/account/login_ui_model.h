#pragma once

#include <atomic>
#include <memory>

#include "engine/base/event.h"

struct AccountData;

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

/// The way from the finished start-up to the player's data.
class LoginUIModel {
public:
    static const std::shared_ptr<AccountData>& UserAccount() { return userAccount; }
    static void SetUserAccount(std::shared_ptr<AccountData> account);
    /// Of the account; 0 before the first login. Any thread may ask, unlike for the account itself.
    static int UserID() { return userID; }
    /// The server has numbered the account.
    static void SetUserID(int id);

    static constinit ActionAfterConnected ActionAfterConnectedType;
    /// Any thread may say what a loss would mean.
    static constinit std::atomic<DisconnectStatus> StatusWhenDisconnected;
    static constinit bool IsFirstLogin;  ///< no map has been loaded in this run

    /// Once the game's files are ready: logs a known player in, or lets a new one choose.
    static void Initialize();
    // What is sent after connecting, one for each `ActionAfterConnected`.
    static void RegisterGuestAccount();
    static void RegisterThridpartyAccount();
    static void GuestAccountLogin();
    static void ThirdpartyAccountLogin();
    static void ReviewAccountLogin();

    static LoadingSliderTextType CurrentLoadingSliderTextType() { return loadingSliderTextType; }
    static void ChangeLoadingSliderTextType(LoadingSliderTextType newType);
    static constinit Event<void(LoadingSliderTextType)> Event_ChangeLoadingSliderTextType;

    static constinit Event<void(int userID)> Event_StartLoadGameData;
    /// The server has told everything about the account.
    static constinit Event<void(const AccountData&)> Event_GetAccountData;

private:
    static constinit std::shared_ptr<AccountData> userAccount;
    static constinit std::atomic<int> userID;
    static constinit LoadingSliderTextType loadingSliderTextType;
};
