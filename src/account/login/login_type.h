#pragma once

/// What the login window shows first. This is the window's parameter.
enum class LoginType : int {
    Idle = 0,
    FirstLogin = 1,
    ThirdpartyLogin = 2,
    AccountLogin = 3,
    LoadGameCacheDataLogin = 4,
    LoadGameServerDataLogin = 5,
    Logout = 6,
};
