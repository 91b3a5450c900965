#pragma once

#include <functional>
#include <optional>

#include "net/requests/request.h"
#include "protocol/messages.h"

/// Asks the server for the opponent that the player has chosen for a revenge or a challenge, and shows the searching
/// overlay meanwhile. The fight begins when the reply has arrived and the overlay's animation has played once.
class ChosenOpponent {
public:
    using Enter = std::function<void(GameProto::Plunder_response&)>;

    /// Runs the action at once if the player has no shield. Otherwise asks whether to give up the shield, and runs the
    /// action if the player agrees.
    static void AfterShieldQuestion(std::function<void()> action);
    /// Runs the action at once if the home map has room for the trophy ball that contains the loot. Otherwise asks
    /// whether to raid without loot, and runs the action if the player agrees.
    static void AfterTrophyBallQuestion(std::function<void()> action);
    /// Returns false and tells the player if the attack line-up is empty.
    static bool CheckLineUp();
    /// Returns true if the server lets the fight begin. Tells the player if the opponent cannot be attacked.
    static bool CheckState(const GameProto::Plunder_response& reply);

    /// Asks the server for the opponent, and calls `enter` when the fight can begin. Does nothing while another search
    /// is running.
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
