#pragma once

#include <functional>
#include <optional>

#include "net/requests/request.h"
#include "protocol/messages.h"

/// Starts a revenge or a challenge against a chosen opponent. Shows the searching overlay until the server has replied
/// and the overlay's animation is over.
class ChosenOpponent {
public:
    using Enter = std::function<void(GameProto::Plunder_response&)>;

    /// Asks both questions below, as far as they are needed, and then runs the action if the line-up is not empty.
    static void AfterQuestions(std::function<void()> action);
    /// Runs the action. If the player has a shield, asks first whether to give it up.
    static void AfterShieldQuestion(std::function<void()> action);
    /// Runs the action. If the home map has no room for the loot, asks first whether to raid without loot.
    static void AfterTrophyBallQuestion(std::function<void()> action);
    /// Returns false and tells the player if the attack line-up is empty.
    static bool CheckLineUp();
    /// Returns true if the server lets the fight begin. Tells the player if the opponent cannot be attacked.
    static bool CheckState(const GameProto::Plunder_response& reply);

    /// Asks the server for this opponent. Calls `enter` when the reply has arrived and the overlay's animation is over.
    /// Does nothing while another search is running.
    static void Search(GameProto::Plunder_operate operate, int enemyId, Enter enter);
    /// Closes the overlay and ends the search, so that no fight begins.
    static void Cancel();

private:
    static void RequestRevengeResult(const Answer<GameProto::Plunder_response>& answer);
    static void PlunderRevenge();
    static void EnterWhenReady();

    static Enter enter;                                             ///< starts the fight; set while a search is running
    static std::optional<GameProto::Plunder_response> plunderData;  ///< the server's reply, once it has arrived
    static constinit bool animationOver;
};
