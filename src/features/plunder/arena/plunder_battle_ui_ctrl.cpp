/*
 * Guides an arena challenge from the opening of its window to the settlement. `OnShow` starts the
 * fight and fills in the names and bonds. When the fight is over, `Event_LeagueWarOver` sends the
 * report and ends the paid challenge; the answer reaches `RequestCheckDataCallBack`, which applies
 * it, opens the settlement and hides this window. The other handlers react to help windows, to the
 * return from the settlement, and to clicks that are reported to analytics.
 */
#include "features/plunder/arena/plunder_battle_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "account/web/text_filter.h"
#include "config/rows/monster_rows.h"
#include "core/app/player_wait.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/battle/hurt_information_model.h"
#include "features/battle/league_boss_war_fighting_mgr.h"
#include "features/battle/league_war_model.h"
#include "features/battle/world_war_mgr.h"
#include "features/creatures/bonds/yoke_widgets.h"
#include "features/plunder/plunder_arena_ui_model.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/settlement/plunder_settlement_ui.h"
#include "map/battle/fighter_looks.h"
#include "map/creatures/yoke_helper.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<PlunderBattleUICtrl>;

namespace {
// Both sides report the same event and differ only in `side`: "己方" is the player's own side, "对方"
// the opponent's.
void ReportBondClick(std::string_view side) {
    TDGAModel::UserRightEvent(SelfEvent::Bond_DirectionalChallenge_Click_Check_BondMessage, "己方或对方", side);
}
}  // namespace

void PlunderBattleUICtrl::OnCreate() {
    helpButton->clicked.Add(this, &PlunderBattleUICtrl::OnHelpButtonClick);
    LeagueWarModel::Event_LeagueWarOver.Add(this, &PlunderBattleUICtrl::Event_LeagueWarOver);
    PlunderSettlementUI::Event_ReturnPlunderUIButtonClick.Add(this, &PlunderBattleUICtrl::OnReturnPlunderUIButtonClick);
    // Showing and hiding lead to the same check, because `MakeRoom` asks which windows are open
    // instead of counting events. The list holds pointers because both events must be subscribed
    // to in place, not copied.
    for (auto* event : {&UIMgr::Event_UIShow, &UIMgr::Event_UIHide})
        event->Add({this, [this](UIBase&) { MakeRoom(); }});
    for (const auto& bond : attackYokeList) {
        bond->Event_OnYokeButtonClick.Add(this, &PlunderBattleUICtrl::EventOnYokeButtonClickAttackHandler);
    }
    for (const auto& bond : defenderYokeList) {
        bond->Event_OnYokeButtonClick.Add(this, &PlunderBattleUICtrl::EventOnYokeButtonClickDefenderHandler);
    }
}

void PlunderBattleUICtrl::OnShow() {
    UIBase::OnShow();
    if (auto* war = LeagueWarModel::Instance()) war->StartPlunderBossWar();
    PlunderArenaUIModel::ReadPrice();
    RefreshYoke();
    // Sets the visibility at once, without waiting for the next window to open or close.
    MakeRoom();
    const auto& enemy = PlunderInProgressModel::enemyPlayerData;
    ownNameText->SetText(PlayerModel::Data().UserName());
    // The opponent's data may be absent, in which case the name stays empty.
    enemyNameText->SetText(enemy ? TextFilter::FilterBlockWords(enemy->name(), true) : "");
}

/// Hides the names and bonds while a help window is open, because they would cover its close button.
void PlunderBattleUICtrl::MakeRoom() {
    // Both windows must be closed. If one closes while the other is open, the names stay hidden.
    bothSides->SetActive(!UIMgr::IsOpen("PlunderAttributeInterUI") && !UIMgr::IsOpen("YokeDetailUI"));
}

void PlunderBattleUICtrl::RefreshYoke() {
    FighterLooks::ShowBondButtons(*attackYoke, attackYokeList, YokeHelper::GetActivatedYoke_Attacker());
    FighterLooks::ShowBondButtons(*defenderYoke, defenderYokeList, YokeHelper::GetActivatedYoke_Defender());
}

void PlunderBattleUICtrl::Event_LeagueWarOver(int, BattleType type) {
    if (type != BattleType::PlunderBattle) return;
    // The trophy count is read here, before the answer to this report is applied.
    const auto report = PlunderInProgressModel::PlunderCheckDataConvertToProtobuffData(
        PlayerModel::Data().TrophyCount(), LeagueBossWarFightingMgr::StarMount);
    PlunderInProgressModel::SendReport(report,
                                       Awaited([this](const auto& answer) { RequestCheckDataCallBack(answer); }));
    // Forget the paid challenge, now that its result is saved on the device. Otherwise, it would count as interrupted,
    // and the next challenge would be free.
    PlunderArenaUIModel::EndChallenge();
}

void PlunderBattleUICtrl::RequestCheckDataCallBack(const Answer<GameProto::Report_plunder_result_response>& answer) {
    // The answer is applied before the settlement opens, so that the settlement can show its
    // outcome.
    PlunderInProgressModel::ApplyResultAnswer(answer);
    PlunderArenaUIModel::RefreshRanking();
    HurtInformationModel::CanShow = true;
    UIMgr::ShowUI("PlunderSettlementUI", PlunderSettlementUI::kAfterChallenge);
    Hide();
}

void PlunderBattleUICtrl::OnReturnPlunderUIButtonClick(int openMode) {
    WorldWarMgr* view = WorldWarMgr::Instance();
    // `Recovery` is left out after a raid, and also if there is no `WorldWarMgr` at that moment.
    if (view && openMode != PlunderSettlementUI::kAfterRaid) view->Recovery();
}

void PlunderBattleUICtrl::OnHelpButtonClick() {
    TDGAModel::UserDefineEvent(SelfEvent::PLUNDER_LINEUP_RESTRAINT_BATTLE, "");
    UIMgr::ShowUI("PlunderAttributeInterUI");
}

void PlunderBattleUICtrl::EventOnYokeButtonClickAttackHandler(int) {
    ReportBondClick("己方");
}

void PlunderBattleUICtrl::EventOnYokeButtonClickDefenderHandler(int) {
    ReportBondClick("对方");
}
