/*
 * Declares the window that shows a boss war from its start to its result. Step compares the
 * current life and seconds with the two stored values to avoid needless redraws, and `settlement`
 * takes over once the war ends or the player leaves.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "features/battle/battle_enums.h"
#include "ui/windows/ui_base.h"

class Button;
class Label;
class LeagueWarSettlement;
class Rectangle;
class YokeButtonItem;

/// The screen of a war against the boss. Showing this window starts the war.
class LeagueBossUI : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void Step(float seconds) override;

    Ref<Label> bossTimeText, bossLifeText, speedText;
    Ref<Rectangle> bossLifeBar;
    Ref<Button> exitButton, speedButton;
    Ref<SceneObject> yokeGroup;
    std::vector<Ref<YokeButtonItem>> yokeList;
    Ref<LeagueWarSettlement> settlement;

private:
    void ShowLife();
    void RefreshSpeed();
    void RefreshYoke();
    void OnSpeedButtonClick();
    void OnExitButtonClick();
    void Event_LeagueWarOver(int bossId, BattleType type);

    // What the labels show now; -1 means that they must be written again.
    std::int64_t shownLife = -1, shownSeconds = -1;

    BOOST_DESCRIBE_CLASS(LeagueBossUI, (UIBase),
                         (bossTimeText, bossLifeText, speedText, bossLifeBar, exitButton, speedButton, yokeGroup,
                          yokeList, settlement),
                         (), ())
};
