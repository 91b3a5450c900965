#pragma once

#include <atomic>
#include <memory>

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

/// The way from the finished start-up to the player's data.
class LoginUIModel {
public:
    static const std::shared_ptr<AccountData>& UserAccount() { return userAccount; }
    static void SetUserAccount(std::shared_ptr<AccountData> account);

    static constinit ActionAfterConnected ActionAfterConnectedType;
    /// Any thread may say what a loss would mean.
    static constinit std::atomic<DisconnectStatus> StatusWhenDisconnected;

private:
    static constinit std::shared_ptr<AccountData> userAccount;
};
