#pragma once

/// The reason for a reset. A sign-out causes three of them: `ConnectionLost`, `Reload` and `SignOut`, in this order.
enum class ResetMoment : int {
    /// The connection was lost. Cancel actions in progress, because they cannot be finished. The game continues after
    /// reconnecting.
    ConnectionLost,
    /// The game is about to be loaded again. Clear only what is displayed: the state may still be saved after this.
    Reload,
    /// The server has refused the data of this device, and the player's data is about to be loaded again.
    RollBack,
    /// Everything is saved, all timers are cleared and the windows are closed. Forget the player: the next login may be
    /// another player's.
    SignOut,
};

/// Resets the state of every feature. Each function is defined in its feature's folder, in `NAME_reset.cpp`.
class FeatureReset {
public:
    /// Resets all features. An exception in one of them is logged and does not stop the others.
    static void All(ResetMoment moment);

private:
    static void Activities(ResetMoment moment);
    static void Anniversary(ResetMoment moment);
    static void Board(ResetMoment moment);
    static void Chapters(ResetMoment moment);
    static void Creatures(ResetMoment moment);
    static void Festival(ResetMoment moment);
    static void Handbook(ResetMoment moment);
    static void HitBrick(ResetMoment moment);
    static void Island(ResetMoment moment);
    static void League(ResetMoment moment);
    static void Main(ResetMoment moment);
    static void Plunder(ResetMoment moment);
    static void Shop(ResetMoment moment);
    static void Social(ResetMoment moment);
    static void Tasks(ResetMoment moment);
    static void Tutorial(ResetMoment moment);
};
