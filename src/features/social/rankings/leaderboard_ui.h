#pragma once

#include "ui/windows/ui_base.h"

class Button;
class Label;
class LeaderboardItem;
class QelWrapContent;
struct LeaderboardData;

namespace GameProto {
enum RANK_TYPE : int;
}

/// The window with four rankings. While the player's own row is not visible in the list, it is shown at the bottom.
class LeaderboardUI : public UIBase {
public:
    static constinit inline Event<void(int id)> Event_ShowAlliance;  ///< raised when the player taps an alliance

    void OnCreate() override;
    void OnShow() override;
    void Step(float seconds) override;

    void ShowRank(int type);  ///< 1 creatures, 2 tasks, 3 handbook, 4 level; does nothing for other numbers
    void ShowMonsterRank() { ShowRank(1); }
    void ShowTaskRank() { ShowRank(2); }
    void ShowHankbookRank() { ShowRank(3); }
    void ShowLevelRank() { ShowRank(4); }
    void RefreshContent();

    Ref<Button> handbookBtn, taskBtn, monsterBtn, levelBtn;
    Ref<Label> handbookText, taskText, monsterText, levelText, refreshText;
    Ref<QelWrapContent> scrollComponent;
    Ref<LeaderboardItem> selfInfoItem;
    Ref<SceneObject> refreshTrans, emptyTip;

private:
    void OnCreateWrapContentItem(SceneObject& row);
    void Event_OnRefreshWrapContentItem(SceneObject& row, int index);
    void RefreshOwnRow();
    void ShowButtonPanel(int index, LeaderboardItem& row);
    void ShowMsg(const LeaderboardItem& row);
    void ShowAllianceInfo(const LeaderboardData& data);

    GameProto::RANK_TYPE selectType{3};

    BOOST_DESCRIBE_CLASS(LeaderboardUI, (UIBase),
                         (handbookBtn, taskBtn, monsterBtn, levelBtn, handbookText, taskText, monsterText, levelText,
                          refreshText, scrollComponent, selfInfoItem, refreshTrans, emptyTip),
                         (), ())
};
