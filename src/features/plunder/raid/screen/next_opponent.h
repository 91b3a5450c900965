#pragma once

#include <optional>

#include "engine/scene/component.h"
#include "net/requests/request.h"
#include "protocol/messages.h"

class Button;
class GemBar;
class GoldBar;
class Image;
class Label;
class PlunderEntureNext;

/// The button that finds another opponent during the observation, for gold the first few times and then for gems. The
/// map changes when the reply has arrived and the overlay's animation has played once. A base class of
/// `PlunderInProgressUICtrl`.
class NextOpponent {
public:
    static constinit int nextConstGold, nextConstGem;

    void OnNextPlayerButtonClick();
    void InitNextPlayerButton();

    Ref<Button> nextPlayerButton;
    Ref<Image> costIcon;
    Ref<Label> costMountText;
    Ref<GoldBar> goldBar;
    Ref<GemBar> gemBar;
    Ref<PlunderEntureNext> plunderEntureNext;

    BOOST_DESCRIBE_CLASS(NextOpponent, (),
                         (nextPlayerButton, costIcon, costMountText, goldBar, gemBar, plunderEntureNext), (), ())

protected:
    void InitNextOpponent();
    /// Shows or hides the bar of the currency that the next search costs.
    void ShowPurse(bool show);
    /// Closes the overlay and ignores a reply that arrives later.
    void EndSearch();

    int singleRefresh = 0;  ///< number of searches since the window was shown

private:
    bool WarnOfStreak();
    void RequestCallBack(const Answer<GameProto::Plunder_response>& answer);
    void FindPlayer();
    void SwitchWhenReady();
    void GoToNextPlayer(GameProto::Plunder_response& reply);
    void Pay();

    bool isSearching = false, animationOver = false;
    std::optional<GameProto::Plunder_response> plunderData;  ///< the server's reply, once it has arrived
};
