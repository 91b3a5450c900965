#pragma once

namespace GameProto {
class Plunder_response;
}

/// What is done with the opponent that the server has found, wherever the search began.
class RaidMatch {
public:
    /// Logs the state of a reply that brings no opponent.
    static bool CheckUsable(const GameProto::Plunder_response& reply);
    /// Puts the opponent's map onto the empty board, and the opponent himself into `PlunderInProgressModel`.
    static void LoadOpponent(GameProto::Plunder_response& reply, bool isHaveLoading);

    // For the analytics.
    static void ReportFound(const GameProto::Plunder_response& reply);
    static void ReportStrengths();
};
