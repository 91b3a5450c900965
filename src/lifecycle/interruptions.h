#pragma once

enum class GameState : int;

/// Handles lost connections, the change to the background and back, and the end of the game.
class Interruptions {
public:
    static constinit GameState GameStateBeforeAutoConnect;  ///< game state when the last silent reconnect began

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
