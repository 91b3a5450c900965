#pragma once

#include <string>

#include "features/league/league_popup.h"

class ActivityNormolRewardItem;
class Button;
class CreatureFigure;
class HurtInformationItem;
class Label;

/// Shows the result of a war against the boss: the damage of each creature, and the loot. Also reports the war to the
/// server; diamonds are taken and the loot is given when the reply arrives.
class LeagueWarSettlement : public LeaguePopup {
public:
    void Initialize();
    void Init();

    /// Raises the alliance's level if the beaten boss was the last one that this level allows. Returns true if the
    /// level has changed.
    static bool GetLeagueLevel(int leagueLevel, int bossLevel);

    Ref<HurtInformationItem> hurtRow;          ///< the first row, copied for the others
    Ref<ActivityNormolRewardItem> rewardItem;  ///< the first item, copied for the others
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
