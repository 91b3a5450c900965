#pragma once

#include <atomic>

enum class GameState : int;

/// Handles lost connections, the change to the background and back, and the end of the game.
class Interruptions {
public:
    static constinit std::atomic<bool> IsPaused;  ///< true while the application is in the background
    /// True during a silent reconnect, which needs no action of the player. Only `AutoReconnectUI` changes this value.
    static constinit bool IsAutoReconnecting;
    static constinit GameState GameStateBeforeAutoConnect;  ///< game state when the last silent reconnect began
    /// True while the player signs in on a platform's page. The game then reconnects after a long time in the
    /// background only if the connection was lost.
    static constinit bool IsBindingThirdpartyAccount;

    /// Signs the player out. If the game is connected, the login screen opens in the next frame. Otherwise, the caller
    /// must raise `NetMgr::OnDisconnected`.
    static void SignOut();
    /// Stops the silent reconnect, if there is one.
    static void StopReconnecting();
    /// Clears effects, sounds and other things that are only displayed. Call before the game is loaded again.
    static void PrepareBeforeReloadGameData();
    /// Clears all timers. From now on the game is not saved until it has been loaded again.
    static void DropTimers();

protected:
    static void GoToBackground();
    static void ComeBack();
    static void NetMgrOnDisconnected() { DisconnectHandle(); }
    static void Quit();

private:
    static void DisconnectHandle();
};
