#pragma once

/// Why the features are reset. A sign-out causes `ConnectionLost`, `Reload` and `SignOut`, in this order.
enum class ResetMoment : int {
    /// The connection was lost. Cancel only the actions in progress, because the game may continue after reconnecting.
    ConnectionLost,
    /// The game is about to be loaded again. Clear only what is displayed, because the state may still be saved after
    /// this reset.
    Reload,
    /// The server has refused the player's data. Clear the data, because the server's copy is loaded next.
    RollBack,
    /// The player's data has been saved, and all `PlayerState` variables have their initial values again. Clear the
    /// rest, because another player may sign in next.
    SignOut,
};

/// Resets the features. Each function is defined in its feature's folder, in `NAME_reset.cpp`.
class FeatureReset {
public:
    /// Resets all features, at a sign-out also all `PlayerState` variables. An exception in one of them is logged and
    /// does not stop the others.
    static void All(ResetMoment moment);

private:
    static void Activities(ResetMoment moment);
    static void Anniversary(ResetMoment moment);
    static void Battle(ResetMoment moment);
    static void Board(ResetMoment moment);
    static void Chapters(ResetMoment moment);
    static void Creatures(ResetMoment moment);
    static void Festival(ResetMoment moment);
    static void HitBrick(ResetMoment moment);
    static void Island(ResetMoment moment);
    static void League(ResetMoment moment);
    static void Main(ResetMoment moment);
    static void Plunder(ResetMoment moment);
    static void Tutorial(ResetMoment moment);
};
