#pragma once

namespace GameProto {
class Plunder_response;
}

/// Prepares a raid on the opponent that the server has found.
class RaidMatch {
public:
    /// Returns true if the reply contains an opponent, else logs its state.
    static bool CheckUsable(const GameProto::Plunder_response& reply);
    /// True if the player has a free raid left or enough gold.
    static bool CanPay();
    static void Pay();
    /// Gives up the shield, and replaces the garden with the opponent's.
    static void Enter(GameProto::Plunder_response& reply);
    /// Loads the opponent's map onto the board, which must be empty, and the data about the opponent into
    /// `PlunderInProgressModel`.
    static void LoadOpponent(GameProto::Plunder_response& reply, bool isHaveLoading);

    // Send events to the analytics.
    static void ReportFound(const GameProto::Plunder_response& reply);
    static void ReportStrengths();
};
