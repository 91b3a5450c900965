#pragma once

#include "core/player/player_state.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"
#include "features/league/league_boss_ui_model.h"
#include "ui/lists/list_of.h"

class Button;
class CountdownLabel;
class Image;
class Label;
class LeagueBossReadyUI;
class QelWrapContent;

/// Shows one boss as a card: dead, the current target, waiting for its turn, or locked.
class LeagueBossItem : public Component {
public:
    void Show(const LeagueBossItemData& item);

    Ref<Image> cardImage, bossIcon, typeIcon, stateIcon, lifeBar, cardMask;
    Ref<Label> nameText, stateText, percentText, unlockLevelText;
    Ref<SceneObject> lockGroup, deadLabel;
    Ref<Button> bossButton, rankButton;

private:
    void PlayUnlock();

    Tween pulse, unlock;

    BOOST_DESCRIBE_CLASS(LeagueBossItem, (Component),
                         (cardImage, bossIcon, typeIcon, stateIcon, lifeBar, cardMask, nameText, stateText, percentText,
                          unlockLevelText, lockGroup, deadLabel, bossButton, rankButton),
                         (), ())
};

/// The tab with the bosses that the alliance fights.
class LeagueBossPanel : public Component {
public:
    void Initialize();
    void ShowUI();
    void HideUI();

    /// If true, the list scrolls to the newly unlocked bosses the next time the bosses' data arrives.
    static inline auto& playAnimation = PlayerState<bool>();

    Ref<QelWrapContent> bossList;
    Ref<CountdownLabel> timeLeft;
    Ref<Button> helpButton, worldRankButton;
    Ref<LeagueBossReadyUI> readyUI;

private:
    void Redraw();
    void OnNewData();
    void ReleaseScreen();
    void Attack(const LeagueBossItemData& item);

    ListOf<LeagueBossItem, LeagueBossItemData> bosses;
    bool isShow = false;
    bool holdsScreen = false;  ///< true while this panel blocks all touches because it waits for the bosses' data

    BOOST_DESCRIBE_CLASS(LeagueBossPanel, (Component), (bossList, timeLeft, helpButton, worldRankButton, readyUI), (),
                         ())
};
