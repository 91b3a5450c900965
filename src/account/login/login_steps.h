#pragma once

/// Functions and data that the sources of `LoginUIModel` share.
class LoginSteps {
public:
    /// True if the account was just registered, and its player has not been asked for a name yet.
    static constinit bool isRegisterLogin;

    /// How often the server has refused the saved account's password since the last successful login.
    static constinit int refusedPasswords;

    /// Starts the second half of the login, which begins with the real-name check.
    static void RequestMsgID();
    /// Closes the running game because it is out of date, so that the login continues as after a start.
    static void DropRunningGame();
};
