/*
 * Runs the popup in which the player fills a line-up and starts an attack on the chosen boss. The
 * state lives in the static LeagueBossReadyModel, which the handlers change before they redraw
 * from it, while YokeHelper keeps its own tally of the chosen creatures for the bonds and must be
 * updated alongside. Initialize binds the lists and handlers and has to come before Open. Both
 * attack buttons end in one request; a successful reply hands the boss's data to LeagueWarModel
 * and starts the war through WorldWarMgr.
 */
#include "features/league/boss/league_boss_ready_ui.h"

#include "config/dm_data_id.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/player_wait.h"
#include "core/basics/saturated.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/seconds_left.h"
#include "core/time/timer_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/battle/league_war_model.h"
#include "features/battle/world_war_mgr.h"
#include "features/creatures/bonds/yoke_widgets.h"
#include "features/creatures/creature_portrait.h"
#include "features/creatures/line_up/battle_sort_ui.h"
#include "features/creatures/line_up/line_up_item.h"
#include "features/creatures/line_up/line_up_power_labels.h"
#include "features/league/league_boss_ready_model.h"
#include "features/league/league_boss_ui_model.h"
#include "features/league/league_model.h"
#include "features/league/league_records.h"
#include "features/league/league_timers.h"
#include "features/league/league_view.h"
#include "features/shop/shop_ui_ctrl.h"
#include "map/battle/restraint.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/creatures/yoke_helper.h"
#include "net/requests/overtaken.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"
#include "ui/animations/anim_mgr.h"
#include "ui/dialogs/describe_ui.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/motion/ui_animation.h"
#include "ui/notices/toast.h"
#include "ui/widgets/countdown_label.h"
#include "ui/widgets/price_button.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<LeagueBossReadyItem>;
template class RegisterClass<LeagueBossReadyUI>;

using Model = LeagueBossReadyModel;

bool TellIfBossIsDead(const GameProto::Alliance_boss_level_response& reply) {
    const bool isDead = reply.status() == GameProto::GAME_COMMON_STATUS_BOSS_ALREADY_DEAD ||
                        reply.status() == GameProto::GAME_COMMON_STATUS_BOSS_DEAD;
    if (isDead) AnimMgr::PlayThirdLevelTip("联盟Boss已经死亡");
    return isDead;
}

void LeagueBossReadyItem::RefreshMask() {
    maskImage->Object().SetActive(data && data->HasState(BiologicalState::LeagueBossAttack));
}

// A creature that is already in the line-up is ignored here, so one creature cannot fill two
// slots; a cell without data has nothing to report.
void LeagueBossReadyItem::OnItemButtonClick() {
    if (data && !data->HasState(BiologicalState::LeagueBossAttack)) Event_ClickItem(*data);
}

void LeagueBossReadyUI::Initialize() {
    constexpr int kHelpTitle = 29900014, kHelp = 29900015, kFreeAgainIn = 25500047;
    closeButton->clicked.Add(this, &LeagueBossReadyUI::OnCloseButtonClick);
    helpButton->clicked.Add([] { Explain(kHelpTitle, kHelp); });
    attributeButton->clicked.Add([] { UIMgr::ShowUI("PlunderAttributeInterUI"); });
    freeAttackButton->clicked.Add({this, [this] { ClientRequest_LeagueAttackBoss(0); }});
    paidAttackButton->clicked.Add(this, &LeagueBossReadyUI::OnPaidAttackButtonClick);
    freeAgain->SetWording(
        [](int seconds) { return LeagueView::Text(kFreeAgainIn, GlobalVariable::GetMajorTimeStr(seconds)); });
    battleSortUI->Event_SortRuleChange.Add(this, &LeagueBossReadyUI::Event_SortRuleChangeHandler);
    for (const auto& slot : fiveLineUpButton)
        slot->Event_CancelLineUp.Add(this, &LeagueBossReadyUI::Event_CancelLineUp);
    Model::Event_RefreshUI.Add(this, &LeagueBossReadyUI::RefreshPrice);

    candidates.rowCreated.Add(
        [this](LeagueBossReadyItem& cell) { cell.Event_ClickItem.Add(this, &LeagueBossReadyUI::Event_ClickItem); });
    candidates.Bind(*creatureList, [](LeagueBossReadyItem& cell, PlunderLineUpData* data) { cell.SetData(data); });
    const auto showBond = [](YokeDetailItem& row, const YokeBonusGameData* bond) { row.Refresh(*bond, true); };
    activatedYokes.Bind(*activatedYokeScroll, showBond);
    inactivatedYokes.Bind(*inactivatedYokeScroll, showBond);
}

void LeagueBossReadyUI::Open() {
    Appear();
    battleSortUI->FoldUp(Model::sort);
    RefreshPrice();
    RefreshCounterType();
    RefreshLineUpPanel();
    RebuildList();
    candidates.ScrollTo(0);
    // YokeHelper is static and keeps the creatures of earlier calls. Without the reset, opening
    // the popup twice with the same line-up would add its members twice.
    YokeHelper::ResetYoke();
    for (const PlunderLineUpData* member : Model::GetCurrentLineupData()) {
        if (member) YokeHelper::AddOneMonster_Attacker(member->objectData->id);
    }
    RefreshYoke();
}

// --- drawing

void LeagueBossReadyUI::Step(float) {
    // An open timer means that an attack costs diamonds now. Asking again at each step brings the
    // free button back when the time runs out, without any event.
    const bool costs = TimerMgr::IsTimerOpen(Model::attackRefreshTime);
    paidAttackButton->Object().SetActive(costs);
    freeAgain->Object().SetActive(costs);
    freeAttackButton->Object().SetActive(!costs);
}

// Follow gets a function instead of a number, so the countdown can read attackRefreshTime anew.
// Step(0) switches the buttons at once instead of at the next step.
void LeagueBossReadyUI::RefreshPrice() {
    paidAttackButton->Show(DMDataID::Gem, Model::GetCostDiamondCount());
    freeAgain->Follow([] { return SecondsLeftOn(Model::attackRefreshTime); });
    Step(0);
}

// Goes from the boss's level to the boss and then to its creature, whose type decides the counter
// type. A missing row passes id 0 to the next lookup, and without a creature the counter is -1.
void LeagueBossReadyUI::RefreshCounterType() {
    const auto level = TableDataMgr::GetSingleBossLevelData(LeagueBossUIModel::uIItemIndex);
    const auto boss = TableDataMgr::GetSingleBossAttributesData(level ? level->bossId : 0);
    const auto creature = TableDataMgr::GetSingleMonsterAttributesData(boss ? boss->bossId : 0);
    const int counter = creature ? Restraint::GetRestraintType(MonsterType{creature->type}) : -1;
    ShowPictureIfAny(*counterIcon, GlobalVariable::MonsterTypeSprite(counter));
}

void LeagueBossReadyUI::RefreshLineUpPanel() {
    const PlunderLineUp& lineUp = Model::GetCurrentLineupData();
    // `at` throws if there are fewer slot widgets than places in the line-up, so fiveLineUpButton
    // needs at least lineUp.size() entries.
    for (std::size_t slot = 0; slot < lineUp.size(); ++slot) fiveLineUpButton.at(slot)->SetData(lineUp[slot]);
    RefreshCombat();
}

void LeagueBossReadyUI::RefreshCombat() {
    ShowLineUpPower(Model::GetCurrentLineupData(), *powerMountText, *powerAdditionMountText, contentSizeText.Get());
}

void LeagueBossReadyUI::RefreshYoke() {
    activatedYokes.Show(YokeHelper::GetActivatedYoke_Attacker());
    inactivatedYokes.Show(YokeHelper::GetInactivatedYoke_Attacker());
}

void LeagueBossReadyUI::RebuildList() {
    candidates.Show(Model::GetMonsterTypeData_Sort());
}

// --- the line-up

void LeagueBossReadyUI::Event_ClickItem(PlunderLineUpData& creature) {
    constexpr int kLineUpIsFull = 29900012;
    // A negative slot means that no place is free. The check comes before any change, so a refused
    // creature keeps its state and gets no mask.
    const int slot = Model::FindLineUpPostion();
    if (slot < 0) return ShowToast(kLineUpIsFull);
    creature.SetState(BiologicalState::LeagueBossAttack, true);
    // The line-up stores a pointer, not a copy, so the creature's data has to live as long as it
    // stays in the line-up.
    Model::battleLineUpList[static_cast<std::size_t>(slot)] = &creature;
    RefreshLineUpPanel();
    candidates.Refresh();
    Model::RefreshLineUpList();
    YokeHelper::AddOneMonster_Attacker(creature.objectData->id);
    RefreshYoke();
}

void LeagueBossReadyUI::Event_CancelLineUp(PlunderLineItem& slot) {
    // Keep the pointer before OnCancelLineUp takes the creature out, because its id is still
    // needed below for the bonds.
    PlunderLineUpData* creature = slot.Data();
    if (!creature) return;
    Model::OnCancelLineUp(creature);
    RebuildList();
    Model::RefreshLineUpList();
    RefreshCombat();
    YokeHelper::RemoveOneMonster_Attacker(creature->objectData->id);
    RefreshYoke();
}

void LeagueBossReadyUI::Event_SortRuleChangeHandler() {
    RebuildList();
    PlayerProfile::SaveLeagueBossBattleSort(Model::sort);
}

void LeagueBossReadyUI::OnCloseButtonClick() {
    TransformExpansion::PlayUIAnimation(*popupPanel, UIAnimationEnum::Hide).OnComplete([this] { Hide(); });
    Model::RefreshLineUpList();
}

// --- the attack

void LeagueBossReadyUI::OnPaidAttackButtonClick() {
    // The price is read at the click. With a price of 50, 49 gems open the shop and send nothing,
    // while exactly 50 are enough.
    const int cost = Model::GetCostDiamondCount();
    if (PlayerModel::Data().CurrentGem() < cost) return ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop);
    ClientRequest_LeagueAttackBoss(cost);
}

void LeagueBossReadyUI::ClientRequest_LeagueAttackBoss(int diamonds) {
    constexpr int kLineUpIsEmpty = 29300008;
    // A second tap while the first request is under way is dropped, so one attack is not sent
    // twice.
    if (attack.IsWaiting()) return;
    Model::RefreshLineUpList();
    if (Model::GetCurrentBattleLineUpMount() == 0) return ShowToast(kLineUpIsEmpty);

    // Keeps the values that hold at the start of this attack. LeagueWarSettlement reads
    // diamondsOfAttack after the war, when the current price may be a different one.
    Model::diamondsOfAttack = diamonds;
    Model::dayEndOfAttack = Model::attackCountEnd;
    Model::bossesEndOfAttack = Model::bossesEnd;
    GameProto::Alliance_boss_level_event event;
    event.set_type(GameProto::ACT_BOSS_LEVEL_TYPE_ATTACK);
    event.set_attack_level(static_cast<std::uint32_t>(LeagueBossUIModel::uIItemIndex));
    event.set_use_diamond(static_cast<std::uint32_t>(diamonds));
    // With a reply, its status decides. Without one, the popup closes unless the answer was lost,
    // in which case it stays open and the player can try again.
    const auto answered = [this](const auto& answer) {
        if (answer) return ServerReply_LeagueAttackBoss(*answer);
        if (!answer.IsLost()) Hide();
        SayIfOvertaken(answer, &LeagueModel::ClientRequest_OwnerLeagueData);
    };
    attack.Send(CmdProto::AllianceCmdActLevelBoss, event, Awaited(answered));
}

void LeagueBossReadyUI::ServerReply_LeagueAttackBoss(const GameProto::Alliance_boss_level_response& reply) {
    // This comes before the general status check, because a dead boss must close the popup and
    // load the bosses' data again; other failures leave the popup open.
    if (TellIfBossIsDead(reply)) {
        Hide();
        return LeagueBossUIModel::LoadServerData();
    }
    if (reply.status() != GameProto::GAME_COMMON_STATUS_SUCCESS) return;
    // Don't enter the war if the boss's level is unknown: the war would never begin, and the player could not leave its
    // screen.
    if (!TableDataMgr::GetSingleBossLevelData(Saturated(reply.boss_data().level()))) return;
    // Copied, because the reply is only a reference here, and set before InitLeagueBoss so that
    // the war finds its boss.
    LeagueWarModel::bossLevelData = std::make_shared<GameProto::Boss_level_data>(reply.boss_data());
    Hide();
    Model::RefreshLineUpList();
    WorldWarMgr::Instance()->InitLeagueBoss();
}
