#pragma once

#include "features/plunder/history/battle_combat_record_item.h"
#include "ui/lists/list_of.h"

class TabBar;

namespace GameProto {
class Plunder_history;
class Plunder_response;
}  // namespace GameProto

/// The history tab of the raid window: the raids that the player has made and suffered, with buttons for revenge.
class PlunderBattleCombatRecordUI : public BindableComponent {
public:
    /// Shows the list of raids. Call this whenever the player opens the history tab.
    void Init();
    void Event_OnAttackAgainButtonClick(const GameProto::Plunder_history& record);
    static void StartPlunder(int enemyId);
    static void EnterPlunderinProgress(GameProto::Plunder_response& reply);

    void Created() override;

    Ref<TabBar> recordTabs;
    Ref<QelWrapContent> aPBattleCombatRecordWrapContent;

private:
    void ShowList(int tab);

    ListOf<BattleCombatRecordItem, BattleCombatRecordItem::Record> records;

    BOOST_DESCRIBE_CLASS(PlunderBattleCombatRecordUI, (BindableComponent),
                         (recordTabs, aPBattleCombatRecordWrapContent), (), ())
};
