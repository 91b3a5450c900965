#pragma once

#include <functional>
#include <optional>

#include "net/requests/request.h"
#include "protocol/messages.h"

/// Asks the server for the player that a revenge or a challenge is against, behind the searching overlay. The fight
/// begins when both the reply has come and the overlay has been seen once.
class ChosenOpponent {
public:
    using Enter = std::function<void(GameProto::Plunder_response&)>;

    /// Runs the action at once, or after the player has agreed to give up a running shield.
    static void AfterShieldQuestion(std::function<void()> action);
    /// Asks in the same way when the home map has no room for the ball that the loot would come in.
    static void AfterTrophyBallQuestion(std::function<void()> action);
    /// False, with a tip, when the attack line-up is empty.
    static bool CheckLineUp();
    /// Whether the state of a reply lets the fight begin; tells the player if the opponent cannot be attacked.
    static bool CheckState(const GameProto::Plunder_response& reply);

    /// Does nothing while an earlier search goes on.
    static void Search(GameProto::Plunder_operate operate, int enemyId, Enter enter);
    /// Closes the overlay; the fight will not begin.
    static void Cancel();

private:
    static void RequestRevengeResult(const Answer<GameProto::Plunder_response>& answer);
    static void PlunderRevenge();
    static void EnterWhenReady();

    static Enter enter;                                             ///< while a search goes on
    static std::optional<GameProto::Plunder_response> plunderData;  ///< once the reply has come
    static constinit bool animationOver;
};
