#pragma once

#include "features/plunder/daily_stages/daily_stages.h"
#include "features/plunder/window/raid_start.h"
#include "ui/windows/ui_base.h"

class PlunderArenaUI;
class PlunderBattleCombatRecordUI;
class PlunderDesUICtrl;
class PlunderLineUpUICtrl;
class TabBar;
class TierBadge;
enum class PlunderUIEnum : int;

namespace GameProto {
class Plunder_response;
}

/// The raid window: shows the player's trophies, and tabs for raids, their history and the arena.
class PlunderUICtrl : public UIBase, public RaidStart, public DailyStages {
public:
    /// Null until the window is shown for the first time.
    static PlunderUICtrl* Instance() { return instance.Get(); }

    void Created() override;
    void OnCreate() override;
    void OnShow() override;
    void OnHide() override;

    void OnPlunderUIButtonClick();
    void OnBattlePlaybackUIButtonClick();
    void OnArenaUIButtonClick();
    void OnBattleUIButtonClick();
    void OnDefensiveUIButtonClick();
    void OnTrophyDesButtonClick();
    void OnCloseButtonClick();
    /// For testers: sets the player's trophies to 500 on this device, and plays the animation for the loss of several
    /// tiers.
    void OnCheckButtonClick();
    /// Closes the line-up editor and shows the main page again.
    void EnterPlunderUICtrl();
    /// Gets the player's trophies from the server. If a season has ended, the server first takes some of them away.
    static void RequestPlunderCurrentTCount();
    void ShowTrophies();

    Ref<SceneObject> plunderMainUI;
    Ref<TabBar> tabs;
    Ref<Button> closeButton, trophyDesButton, checkButton;
    Ref<Label> trophyNumberText, plunderButtonMountText;
    Ref<TierBadge> ownTier;
    Ref<SceneObject> battleRedDot, defensiveRedDot;
    Ref<SceneObject> free, normol;  ///< parts of the raid button: one for a free raid, one for a raid that costs gold
    Ref<PlunderBattleCombatRecordUI> battleCombatRecordUI;
    Ref<PlunderArenaUI> arenaUI;
    Ref<PlunderLineUpUICtrl> plunderlineUpUI;
    Ref<PlunderDesUICtrl> plunderDesUI;

private:
    void OnTabSelected(int tab);
    void ShowLastTab();
    void ShowRaidButton();
    void EditLineUp(PlunderUIEnum which);
    void Event_RedotRefresh();
    void GetPlunderCurrentCallBack(const GameProto::Plunder_response& reply);

    static constinit Ref<PlunderUICtrl> instance;
    bool isShowingLastTab = false;

    BOOST_DESCRIBE_CLASS(PlunderUICtrl, (UIBase, RaidStart, DailyStages),
                         (plunderMainUI, tabs, closeButton, trophyDesButton, checkButton, trophyNumberText,
                          plunderButtonMountText, ownTier, battleRedDot, defensiveRedDot, free, normol,
                          battleCombatRecordUI, arenaUI, plunderlineUpUI, plunderDesUI),
                         (), ())
};

/// A tab of the raid window. Both its icon and its name are pictures.
class PlunderTagItem : public Component {
public:
    Ref<Image> iconImage, plunderTagText;
    Ref<Button> plunderTagItem;
    int index = 0;

    BOOST_DESCRIBE_CLASS(PlunderTagItem, (Component), (iconImage, plunderTagText, plunderTagItem, index), (), ())
};

/// Opens the raid window in a test scene of its own.
class PlunderTest : public Component {
public:
    void FirstStep() override;

    BOOST_DESCRIBE_CLASS(PlunderTest, (Component), (), (), ())
};
