#pragma once

#include <atomic>

enum class GameState : int;

/// What happens when the application leaves the screen and comes back, when the connection is lost, and at the end. How
/// far the way into the game had led (`LoginUIModel::StatusWhenDisconnected`) decides what a loss means.
class Interruptions {
public:
    static constinit std::atomic<bool> IsPaused;  ///< in the background
    static constinit bool IsAutoReconnecting;     ///< the game connects anew by itself
    static constinit GameState GameStateBeforeAutoConnect;
    /// The player is away on a platform's login page, so being away long is no reason to connect anew.
    static constinit bool IsBindingThirdpartyAccount;

    /// Clears what is only shown, before the game is loaded again.
    static void PrepareBeforeReloadGameData();

protected:
    static void GoToBackground();
    static void ComeBack();
    static void NetMgrOnDisconnected() { DisconnectHandle(); }
    static void Quit();

private:
    static void DisconnectHandle();
    static void AutoReconnect();
    static void SignOut();
    static void RollBack();
};
