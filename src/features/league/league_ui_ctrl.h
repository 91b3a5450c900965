#pragma once

#include "features/league/league_popup.h"
#include "net/requests/request.h"
#include "ui/windows/ui_base.h"

class Button;
class CreateLeaguePanel;
class EditLeagueConditionPanel;
class EditLeagueIconPanel;
class ExitLeaguePanel;
class Image;
class JoinLeagueAnimationPanel;
class Label;
class LeagueActivityTaskPanel;
class LeagueBossPanel;
class LeagueMemberPanel;
class LeagueShopPanel;
class LeagueTechnologyPanel;
class RecommendLeaguePanel;
class SearchLeaguePanel;
class TabBar;

/// Announces the alliance's new level, and compares its limits with those of the old level.
class LeagueUpgradePanel : public LeaguePopup {
public:
    void Initialize();
    void ShowUI(int oldLevel, int newLevel);

    Event<void()> Event_LeagueUpgradePanelClose;
    Ref<Button> okButton, closeButton;
    Ref<Label> oldMemberCount, newMemberCount, oldTechnologyLevel, newTechnologyLevel, oldBossLevel, newBossLevel;

private:
    void Close();

    BOOST_DESCRIBE_CLASS(LeagueUpgradePanel, (LeaguePopup),
                         (okButton, closeButton, oldMemberCount, newMemberCount, oldTechnologyLevel, newTechnologyLevel,
                          oldBossLevel, newBossLevel),
                         (), ())
};

/// The alliance's window. Players without an alliance see tabs for finding or founding one; members see the tabs of
/// their alliance. The window reopens on the tab that was chosen last.
class LeagueUICtrl : public UIBase {
public:
    enum class NotJoinedLabel : int { Recommend, Create, Search };
    enum class JoinedLabel : int { Member, Technology, Shop, Boss, TaskActivity };

    void OnCreate() override;
    void OnShow() override;
    void OnHide() override;

    /// Opens a tab of the player's alliance. Call this after showing the window. An invalid value leaves the current
    /// tab open.
    void ShowPanel(JoinedLabel label);
    void ShowPanel(int label) { ShowPanel(JoinedLabel{label}); }
    void RefreshUI();

    /// if true, the window welcomes the player as a new member the next time it is shown
    static constinit inline bool delayPlayJoinAnimation = false;

    Ref<SceneObject> notJoinedFace, joinedFace, announcement;
    Ref<TabBar> notJoinedTabs, joinedTabs;
    Ref<Image> headerBadge;
    Ref<Label> headerName, headerLevel, headerMembers, announcementText;
    Ref<Button> levelButton;
    Ref<RecommendLeaguePanel> recommendPanel;
    Ref<CreateLeaguePanel> createPanel;
    Ref<SearchLeaguePanel> searchPanel;
    Ref<LeagueMemberPanel> memberPanel;
    Ref<LeagueTechnologyPanel> technologyPanel;
    Ref<LeagueShopPanel> shopPanel;
    Ref<LeagueBossPanel> bossPanel;
    Ref<LeagueActivityTaskPanel> taskActivityPanel;
    Ref<ExitLeaguePanel> exitPanel;
    Ref<JoinLeagueAnimationPanel> animationPanel;
    Ref<LeagueUpgradePanel> upgradePanel;
    Ref<EditLeagueIconPanel> iconPanel;
    Ref<EditLeagueConditionPanel> conditionPanel;

private:
    void Subscribe();
    void FollowModel();
    void RefreshHeader();
    void RefreshJoinedFace();
    void RefreshNotJoinedFace();
    void OnJoinedTab(int index);
    void OpenJoinedTab(int index);
    void OnNotJoinedTab(int index);
    void OnLevelButtonClick();
    void OnUpgradePanelClose();
    void OnJoinSuccess();
    void OnCreateSuccess();
    void Greet(int textId);
    void Quit();
    void OnDisconnect();

    NotJoinedLabel notjoinedLabel = NotJoinedLabel::Recommend;
    JoinedLabel joinedLabel = JoinedLabel::Member;
    bool delayPlayCreateAnimation = false;
    int announcedLevel = 0;  ///< the level that `upgradePanel` has announced since the window was opened
    Request<> quitting;

    BOOST_DESCRIBE_CLASS(LeagueUICtrl, (UIBase),
                         (notJoinedFace, joinedFace, announcement, notJoinedTabs, joinedTabs, headerBadge, headerName,
                          headerLevel, headerMembers, announcementText, levelButton, recommendPanel, createPanel,
                          searchPanel, memberPanel, technologyPanel, shopPanel, bossPanel, taskActivityPanel, exitPanel,
                          animationPanel, upgradePanel, iconPanel, conditionPanel),
                         (), ())
};
