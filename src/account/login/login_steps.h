#pragma once

/// What the sources of `LoginUIModel` need of each other.
class LoginSteps {
public:
    static constinit bool isRegisterLogin;  ///< from a registration until the server has told its last report

    static constinit int refusedPasswords;  ///< since the last login, of the account that the device has stored

    /// Leads through the real-name gate.
    static void RequestMsgID();
    /// The running game is out of date, and the login goes on as at a start.
    static void DropRunningGame();
};
