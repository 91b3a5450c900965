#pragma once

/// Parameter of the login window. `Logout` shows the sign-in panel, and `Idle` shows no panel. The window ignores the
/// other values.
enum class LoginType : int {
    Idle = 0,
    FirstLogin = 1,
    ThirdpartyLogin = 2,
    AccountLogin = 3,
    LoadGameCacheDataLogin = 4,
    LoadGameServerDataLogin = 5,
    Logout = 6,
};
