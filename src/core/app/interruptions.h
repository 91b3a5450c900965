#pragma once

#include <atomic>

enum class GameState : int;

/// Handles the application's change to the background and back, lost connections, and the end of the game. What happens
/// after a lost connection depends on `LoginUIModel::StatusWhenDisconnected`.
class Interruptions {
public:
    static constinit std::atomic<bool> IsPaused;  ///< true while the application is in the background
    /// True while the game reconnects by itself, below the cover of `AutoReconnectUI`. Only that window changes this
    /// value; to end the reconnect, hide the window.
    static constinit bool IsAutoReconnecting;
    static constinit GameState GameStateBeforeAutoConnect;  ///< game state when the last silent reconnect began
    /// True while the player is on a platform's login page. A long time in the background is then no reason to
    /// reconnect.
    static constinit bool IsBindingThirdpartyAccount;

    /// Signs the player out: closes the connection. The login screen opens in the next frame.
    static void SignOut();
    /// Ends the silent reconnect, if there is one, and removes its cover.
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
