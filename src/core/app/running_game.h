#pragma once

#include <atomic>

#include "engine/base/event.h"

namespace GameProto {
enum Platform_type : int;
}

/// What every folder may know about the running game, and what it may ask of it.
class RunningGame {
public:
    static constinit std::atomic<bool> IsPaused;  ///< true while the application is in the background
    /// True during a silent reconnect, which needs no action of the player. Only `AutoReconnectUI` changes this value.
    static constinit bool IsAutoReconnecting;
    /// True while the player signs in on a platform's page. The game then reconnects after a long time in the
    /// background only if the connection was lost.
    static constinit bool IsBindingThirdpartyAccount;
    static constinit bool IsGameAssetsReady;
    static constinit Event<void()> Event_GameResReady;  ///< raised when assets and tables are up to date
    /// True if closing a window also unloads its assets, to save memory.
    static constinit bool UnloadAssetWhenUIClose;
    static constinit GameProto::Platform_type FinalPlatformType;  ///< the platform that the player logged in with

    // Raise one of these to ask the game for something. The folder `lifecycle` does it before the call returns.
    static constinit Event<void()> Event_LoginWanted;        ///< begin the login again, with the check of the version
    static constinit Event<void()> Event_LoginScreenWanted;  ///< end a silent reconnect, because the player must decide
    static constinit Event<void()> Event_ReloadWanted;       ///< drop the running game, because the server's is newer
    static constinit Event<void()> Event_UpdateWanted;       ///< continue the start with the check of the game's files
    static constinit Event<void()> Event_SignOutWanted;
};

/// What every folder may know about the loading of the game's data.
class GameLoads {
public:
    /// False while the game data is being fetched.
    static constinit bool isGetGameInfo;
    /// Increases each time the game begins to load its data. Compare it with an earlier value to find out whether the
    /// game was loaded again.
    static constinit int loads;
};
