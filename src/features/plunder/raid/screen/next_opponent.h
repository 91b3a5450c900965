#pragma once

#include <optional>

#include "engine/scene/component.h"
#include "net/requests/request.h"
#include "protocol/messages.h"

class Button;
class GemBar;
class GoldBar;
class Label;
class PlunderEntureNext;

/// The button that searches for another opponent during the observation phase. The first searches cost gold, later ones
/// gems. A base class of `PlunderInProgressUICtrl`.
class NextOpponent {
public:
    static constinit int nextConstGold, nextConstGem;

    void OnNextPlayerButtonClick();
    void InitNextPlayerButton();
    /// Ends a running search because the connection was lost, and repeats it once after reconnecting.
    void PostponeSearch();

    Ref<Button> nextPlayerButton;
    Ref<Label> costMountText;
    Ref<GoldBar> goldBar;
    Ref<GemBar> gemBar;
    Ref<PlunderEntureNext> plunderEntureNext;

    BOOST_DESCRIBE_CLASS(NextOpponent, (), (nextPlayerButton, costMountText, goldBar, gemBar, plunderEntureNext), (),
                         ())

protected:
    void InitNextOpponent();
    /// Shows or hides the bar of the currency that the next search costs.
    void ShowPurse(bool show);
    /// Ends the search and closes its overlay. A reply that arrives later is ignored.
    void EndSearch();

    int singleRefresh = 0;  ///< number of searches since the window was shown

private:
    bool WarnOfStreak();
    void RequestCallBack(const Answer<GameProto::Plunder_response>& answer);
    /// Ends a running search without a new opponent, and lets the observation phase continue.
    void CancelSearch();
    void SearchAgain();
    void FindPlayer();
    void SwitchWhenReady();
    void GoToNextPlayer(GameProto::Plunder_response& reply);
    void Pay();

    bool isSearching = false, isRepeated = false, animationOver = false;
    std::optional<GameProto::Plunder_response> plunderData;  ///< the server's reply, once it has arrived
};
