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

/// The button that finds another opponent during the observation, the first times for gold and then for gems. The map
/// changes when both the reply has come and the overlay has been seen once. A facet of `PlunderInProgressUICtrl`.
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
    /// The bar of the currency that the next search would cost.
    void ShowPurse(bool show);
    /// Closes the overlay; a reply that is still on its way counts for nothing.
    void EndSearch();

    int singleRefresh = 0;  ///< searches since the window was shown

private:
    bool WarnOfStreak();
    void RequestCallBack(const Answer<GameProto::Plunder_response>& answer);
    void FindPlayer();
    void SwitchWhenReady();
    void GoToNextPlayer(GameProto::Plunder_response& reply);
    void Pay();

    bool isSearching = false, animationOver = false;
    std::optional<GameProto::Plunder_response> plunderData;  ///< once the reply has come
};
