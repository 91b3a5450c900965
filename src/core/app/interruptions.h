#pragma once

#include <atomic>

enum class GameState : int;

/// What happens when the application leaves the screen and comes back, when the connection is lost, and at the end. How
/// far the way into the game had led (`LoginUIModel::StatusWhenDisconnected`) decides what a loss means.
class Interruptions {
public:
    static constinit std::atomic<bool> IsPaused;  ///< in the background
    /// The game connects anew by itself, below the cover of `AutoReconnectUI`. Only that window writes this; who wants
    /// to end it hides the window.
    static constinit bool IsAutoReconnecting;
    static constinit GameState GameStateBeforeAutoConnect;  ///< where the last silent reconnect began
    /// The player is away on a platform's login page, so being away long is no reason to connect anew.
    static constinit bool IsBindingThirdpartyAccount;

    /// Ends the connection, and the next frame leads to the login screen.
    static void SignOut();
    /// Uncovers the game if it connects anew by itself.
    static void StopReconnecting();
    /// Clears what is only shown, before the game is loaded again.
    static void PrepareBeforeReloadGameData();
    /// After this the game is not saved any more, until it has been loaded again.
    static void DropTimers();

protected:
    static void GoToBackground();
    static void ComeBack();
    static void NetMgrOnDisconnected() { DisconnectHandle(); }
    static void Quit();

private:
    static void DisconnectHandle();
};
