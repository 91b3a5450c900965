#pragma once

/// Why the features are told to let go. A sign-out brings `ConnectionLost`, `Reload` and `SignOut`, in this order.
enum class ResetMoment : int {
    /// What was begun cannot be finished. The game goes on if a new connection comes about.
    ConnectionLost,
    /// The game is about to be loaded again. Drop what is only shown: the state may still be saved after this.
    Reload,
    /// The server has refused what is on the device; the player's data is fetched anew.
    RollBack,
    /// All is saved, every timer is gone and the windows are closed. Forget the player: the next may be another one.
    SignOut,
};

/// What each feature lets go of. The body of its operation stands in its folder, in `NAME_reset.cpp`.
class FeatureReset {
public:
    /// An error of one feature is logged and keeps no other from its turn.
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
