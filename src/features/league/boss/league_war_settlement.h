#pragma once

#include <string>

#include "features/league/league_popup.h"

class ActivityNormolRewardItem;
class Button;
class CreatureFigure;
class HurtInformationItem;
class Label;

/// After a war against the boss: who dealt how much, and the loot. It reports the damage; diamonds are taken and the
/// loot is given when the server has answered.
class LeagueWarSettlement : public LeaguePopup {
public:
    void Initialize();
    void Init();

    /// Raises the alliance's level if the beaten boss was the last that a level allows; true when it has changed.
    static bool GetLeagueLevel(int leagueLevel, int bossLevel);

    Ref<HurtInformationItem> hurtRow;          ///< the first
    Ref<ActivityNormolRewardItem> rewardItem;  ///< the first
    Ref<Label> resultSelfText;
    Ref<CreatureFigure> monsterSkeleton;
    Ref<SceneObject> finishParticle;
    Ref<Button> confirmButton, actionButton;

private:
    void ShowBestFighter();
    void OnMonsterActionButtonClick();
    void OnConfirmButtonClick();

    BOOST_DESCRIBE_CLASS(LeagueWarSettlement, (LeaguePopup),
                         (hurtRow, rewardItem, resultSelfText, monsterSkeleton, finishParticle, confirmButton,
                          actionButton),
                         (), ())
};
