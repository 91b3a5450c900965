/*
 * Fills a tabbed list of raids and carries a tap on a row's revenge button through to a new raid.
 * Choosing a tab sets the model's current list and shows it from the top. A revenge passes the
 * early checks, the questions, the payment check and the search in that order. The search's reply
 * is checked before the price is paid and the raid is entered.
 */
#include "features/plunder/history/plunder_battle_combat_record_ui.h"

#include "account/analytics/tdga_model.h"
#include "engine/scene/register.h"
#include "features/plunder/chosen_opponent.h"
#include "features/plunder/plunder_battle_combat_record_model.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "features/plunder/raid/raid_match.h"
#include "features/plunder/window/plunder_ui_ctrl.h"
#include "features/shop/shop_ui_ctrl.h"
#include "protocol/messages.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/notices/toast.h"
#include "ui/widgets/tab_bar.h"

template class RegisterClass<PlunderBattleCombatRecordUI>;

using History = PlunderBattleCombatRecordModel;

void PlunderBattleCombatRecordUI::Created() {
    records.Bind(*aPBattleCombatRecordWrapContent,
                 [](BattleCombatRecordItem& row, const auto& record) { row.SetData(record); });
    records.rowCreated.Add([this](BattleCombatRecordItem& row) {
        row.Event_OnAttackAgainButtonClick.Add(this, &PlunderBattleCombatRecordUI::Event_OnAttackAgainButtonClick);
    });
    recordTabs->selected.Add(this, &PlunderBattleCombatRecordUI::ShowList);
    // the rows show a price when no free raid is left
    PlunderInitialPromptUIModel::Event_FreeTimesChange.Add({this, [this] { records.Refresh(); }});
}

void PlunderBattleCombatRecordUI::Init() {
    recordTabs->Select(static_cast<int>(History::currentState));
}

void PlunderBattleCombatRecordUI::ShowList(int tab) {
    // Tab 0 selects the attacks and tab 1 the defences, because the index is cast straight to the
    // enum. The state must change before operationList() is called, which picks its list by that
    // state.
    History::ChangeBattleCombatRecordType(BattleCombatRecordEnum{tab});
    records.Show(History::operationList());
    records.ScrollTo(0);
}

// --- revenge

void PlunderBattleCombatRecordUI::Event_OnAttackAgainButtonClick(const GameProto::Plunder_history& record) {
    constexpr int kCannotBeAttacked = 30000008;
    if (record.ai_flag()) return ShowToast(kCannotBeAttacked);
    if (PlunderUICtrl::Instance()->CheckAbnormalData()) return;
    // Captures the id and not the record, since the reference may no longer be valid once the
    // questions have been answered.
    ChosenOpponent::AfterQuestions([enemyId = static_cast<int>(record.enemy_id())] { StartPlunder(enemyId); });
}

void PlunderBattleCombatRecordUI::StartPlunder(int enemyId) {
    if (!RaidMatch::CanPay()) return ShopUICtrl::ShowTag(ShopTag::CommonShop);
    ChosenOpponent::Search(GameProto::PLUNDER_OPERATE_REVENGE, enemyId, &EnterPlunderinProgress);
}

void PlunderBattleCombatRecordUI::EnterPlunderinProgress(GameProto::Plunder_response& reply) {
    // A reply that fails this check returns before Pay(), so it costs the player nothing here.
    if (!ChosenOpponent::CheckState(reply)) return;
    RaidMatch::Pay();
    TDGAModel::UserDefineEvent(SelfEvent::PLUNDER_LOOSE, "掠夺复仇");
    PlunderInProgressModel::NextCount = 0;
    RaidMatch::Enter(reply);
}
