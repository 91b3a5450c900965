#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "net/requests/request.h"

class AvatarComponent;
class Label;
class TierBadge;
class YokeButtonItem;

namespace GameProto {
class Plunder_response;
}

/// The labels on the screen of a raid: both players, their bonds, and the trophies at stake. A base class of
/// `PlunderInProgressUICtrl`.
class RaidPanels {
public:
    void RefreshYoke();
    void EventOnYokeButtonClickAttackHandler(int yokeId);
    void EventOnYokeButtonClickDefenderHandler(int yokeId);
    /// Asks the server how many trophies are at stake.
    void ShowCheckGetData();
    void ShowCheckGetDataCallBack(const Answer<GameProto::Plunder_response>& answer);

    Ref<Label> nameText, enemyTrophyText, enemyTrophyMountText, selfTrophyMountText;
    Ref<AvatarComponent> avatarComponent;
    Ref<TierBadge> enemyTier, selfTier;
    Ref<Label> powerMountText, powerAdditionMountText;
    Ref<Label> winText, failureText;
    Ref<SceneObject> attackYoke, defenderYoke;
    std::vector<Ref<YokeButtonItem>> attackYokeList, defenderYokeList;

    BOOST_DESCRIBE_CLASS(RaidPanels, (),
                         (nameText, enemyTrophyText, enemyTrophyMountText, selfTrophyMountText, avatarComponent,
                          enemyTier, selfTier, powerMountText, powerAdditionMountText, winText, failureText, attackYoke,
                          defenderYoke, attackYokeList, defenderYokeList),
                         (), ())

protected:
    void InitPanels();
    void ShowOpponent();
    void ShowOwnSide();
};
