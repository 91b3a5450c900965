#pragma once

/// Functions and data that the source files of the login share.
class LoginSteps {
public:
    /// True from the registration of an account until the player is asked for a name.
    static constinit bool isRegisterLogin;

    /// Number of refused logins since the last successful one. For guests and typed accounts, only wrong passwords
    /// count. Starts again at 0 when the player returns to a guest's account.
    static constinit int refusedLogins;

    /// Starts the second half of the login, which begins with the real-name check.
    static void RequestMsgID();
    /// Call this when you send a request whose reply the login needs to continue, and `EndWait` when the reply has
    /// arrived. If that takes more than `longest` seconds, the connection is closed, so that the player can reconnect.
    static void BeginWait(float longest = 30);
    static void EndWait();

    /// Closes the running game and shows the login window. The login then continues as if the game had just been
    /// started.
    static void DropRunningGame();
};
