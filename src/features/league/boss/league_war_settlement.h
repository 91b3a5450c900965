#pragma once

#include <string>

#include "features/league/league_popup.h"

class ActivityNormolRewardItem;
class Button;
class CreatureFigure;
class HurtInformationItem;
class Label;

/// Shows the result of a war against the boss, and reports the war to the server (see `BossWarReport`).
class LeagueWarSettlement : public LeaguePopup {
public:
    void Initialize();
    void Init();

    /// Call this after the boss of level `bossLevel` has been beaten. If this was the strongest boss that the
    /// alliance's level allows, raises the alliance's level and returns true.
    static bool GetLeagueLevel(int leagueLevel, int bossLevel);

    Ref<HurtInformationItem> hurtRow;          ///< the first row; the other rows are copies of it
    Ref<ActivityNormolRewardItem> rewardItem;  ///< the first item; the other items are copies of it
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
