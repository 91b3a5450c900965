/*
 * Settles a boss war: it gathers the outcome from static models, shows it in a popup and reports
 * it to the server. Init does this and needs Initialize before it for the buttons to work. The
 * report goes out at once, without waiting for the delayed animation or for the confirm button,
 * which hides the popup and calls Recovery on WorldWarMgr. GetLeagueLevel stands apart: it raises
 * the alliance's level after a win and is not called by the code here.
 */
#include "features/league/boss/league_war_settlement.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/rows/league_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/player/common_reward_data.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/activities/activity_normol_reward_item.h"
#include "features/battle/hurt_information_model.h"
#include "features/battle/hurt_information_ui.h"
#include "features/battle/league_war_model.h"
#include "features/battle/world_war_mgr.h"
#include "features/handbook/handbook_model.h"
#include "features/league/boss/boss_war_report.h"
#include "features/league/league_boss_ready_model.h"
#include "features/league/league_model.h"
#include "features/league/league_records.h"
#include "map/creatures/looks/creature_figure.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "map/creatures/plunder_line_up_data.h"
#include "protocol/messages.h"
#include "ui/lists/copies.h"
#include "ui/motion/ui_animation.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<LeagueWarSettlement>;

using GameProto::Alliance_boss_level_event;

namespace {

constexpr std::size_t kMostRows = 5;

// Collects the army in the shared ComUtil::attack_Boss and returns a copy, so later changes there
// don't reach a report already made. Empty slots are null and are skipped.
GameProto::Attack_army_data ArmyOfLineUp() {
    ComUtil::GetAttackBossArmyDataBoss_Server();
    for (const PlunderLineUpData* creature : LeagueBossReadyModel::GetCurrentLineupData()) {
        if (creature)
            ComUtil::GetMonsterDataBoss_Server(creature->monsterOnlyId, creature->objectData->id,
                                               creature->monsterName);
    }
    return *ComUtil::attack_Boss;
}

/// Returns the data with which the server checks the damage.
GameProto::Client_calculate_data Calculation() {
    GameProto::Client_calculate_data data;
    data.set_sign_coefficient(HandbookModel::HandbookBonus());
    data.set_alliance_attack_bonus(LeagueModel::GetOwnerTechnologyAddon(GameProto::BLACK_TECH_TYPE_ATTACK));
    // Covers the whole selfList, not just the fighters that get a row on the screen.
    for (const HurtInformationBaseClass& fighter : HurtInformationModel::selfList) {
        auto& item = *data.add_monster_calculate_list();
        item.set_monster_id(static_cast<std::uint32_t>(fighter.id));
        item.set_shoot_event_trigger_count(static_cast<std::uint32_t>(fighter.shootTrigerCount));
        item.set_shoot_event_hit_count(static_cast<std::uint32_t>(fighter.shootHitCount));
        item.set_bullet_real_damage(static_cast<std::uint32_t>(fighter.bulletDamage));
        item.set_yoke_coefficient(fighter.yoke);
        item.set_restraint_coefficient(fighter.restraint);
        item.set_skin_coefficient(fighter.skin);
    }
    return data;
}

// Reads the line-up at the time of the call, so it must still be the one that fought. The level,
// damage and diamonds come from `war`.
void ClientRequest_LeagueAttackBoss(const FinishedWar& war) {
    Alliance_boss_level_event event;
    event.set_type(GameProto::ACT_BOSS_LEVEL_TYPE_ATTACK_RESULT);
    event.set_attack_level(static_cast<std::uint32_t>(war.level));
    event.set_attack_value(static_cast<std::uint64_t>(war.hurt));
    event.set_use_diamond(static_cast<std::uint32_t>(war.diamonds));
    *event.mutable_army_data() = ArmyOfLineUp();
    *event.mutable_calculate_data() = Calculation();

    // Reduces the damage to its order of magnitude: 48213 has five digits and becomes 10000, and 0
    // becomes 1.
    const std::string magnitude = "1" + std::string(TextOf(war.hurt).size() - 1, '0');
    TDGAModel::UserDefineEvent(SelfEvent::League_Boss_Attack_Boss_Damage, magnitude);
    BossWarReport::Send(event, war);
}

/// Closes the sheet of a bond, which would cover the result. The player can open it until the result appears.
void CloseBondSheet() {
    if (UIMgr::IsOpen("YokeDetailUI")) UIMgr::HideUI("YokeDetailUI");
}

}  // namespace

void LeagueWarSettlement::Initialize() {
    confirmButton->clicked.Add(this, &LeagueWarSettlement::OnConfirmButtonClick);
    actionButton->clicked.Add(this, &LeagueWarSettlement::OnMonsterActionButtonClick);
}

void LeagueWarSettlement::Init() {
    const auto& fighters = HurtInformationModel::selfList;
    // Reads the values once, so that the popup and the report agree. The total includes the
    // fighters beyond the five rows.
    const FinishedWar war{.level = LeagueWarModel::levelId,
                          .bossId = LeagueWarModel::bossId,
                          .diamonds = LeagueBossReadyModel::diamondsOfAttack,
                          .hurt = HurtInformationModel::TotalOf(fighters),
                          .loot = LeagueWarModel::GetBossReward()};
    // The particles may still be on from an earlier result; they start again when the popup has
    // appeared.
    finishParticle->SetActive(false);
    Object().SetActive(true);
    TransformExpansion::PlayUIAnimation(*popupPanel, UIAnimationEnum::Appear)
        .SetMaskColor({0, 0, 0, 0})
        .SetMaskAlphaIntervalValue(0, 0.8f)
        .SetDelay(LeagueWarModel::SecondsUntilResult())
        .OnStart(&CloseBondSheet)
        .OnComplete([sparks = finishParticle] { sparks->SetActive(true); });

    // At most five rewards get an item: with seven, the last two are not shown but stay in
    // war.loot for the report.
    const auto items = ShowCopies(*rewardItem, std::min(war.loot.size(), kMostRows));
    for (std::size_t i = 0; i < items.size(); ++i) items[i]->Init(war.loot[i].rewardID, war.loot[i].rewardCount);
    const auto rows = ShowCopies(*hurtRow, std::min(fighters.size(), kMostRows));
    for (std::size_t i = 0; i < rows.size(); ++i) rows[i]->Init(fighters[i]);
    resultSelfText->SetText(GlobalVariable::IntToString(static_cast<float>(war.hurt)));
    ShowBestFighter();
    ClientRequest_LeagueAttackBoss(war);
}

// Works from the row whose ceiling equals bossLevel: if that row has id 3 and there are ten
// levels, the alliance can reach 4. Without a matching row the level stays as it is. Since the row
// count serves as the highest level, this relies on ids that run from 1 without gaps.
bool LeagueWarSettlement::GetLeagueLevel(int leagueLevel, int bossLevel) {
    const auto levels = TableDataMgr::GetAllLeagueLevelDatas();
    const int highest = static_cast<int>(levels.size());
    if (leagueLevel >= highest) return false;
    int reached = leagueLevel;
    for (const auto& level : levels) {
        if (level->bossLevelCeiling == bossLevel) reached = std::min(level->id + 1, highest);
    }
    // beating an easier boss again must not lower the level
    if (reached <= leagueLevel) return false;
    // Changes the level in the local data; no request goes to the game server from here.
    LeagueModel::BaseData()->Level = reached;
    TDGAModel::UserDefineEvent(SelfEvent::League_Level_Up, TextOf(reached));
    return true;
}

// --- the best fighter

void LeagueWarSettlement::ShowBestFighter() {
    const int id = HurtInformationModel::MaxId;
    monsterSkeleton->Show(id, MonsterSkinModel::GetUseSkin(id).skinId);
}

void LeagueWarSettlement::OnMonsterActionButtonClick() {
    monsterSkeleton->PlayAttack();
}

void LeagueWarSettlement::OnConfirmButtonClick() {
    Hide();
    WorldWarMgr::Instance()->Recovery();
}
