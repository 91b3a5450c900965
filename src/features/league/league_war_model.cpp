/*
 * Carries a war from the chosen creatures to the event that announces its end. A start method
 * clears any war that is still on, turns slots into fighters, hands both line-ups to `warMgr` and
 * then lets it fight. Two different end signals lead to `FightingOverInit`, which cleans up and
 * raises `Event_LeagueWarOver`. The line-ups belong to the component and are emptied after a war,
 * while the static values, such as the boss's life and the war's type, stay readable afterwards.
 */
#include "features/league/league_war_model.h"

#include "config/rows/loot_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/common_reward_data.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "features/league/league_boss_ready_model.h"
#include "features/league/league_boss_war_fighting_mgr.h"
#include "features/league/league_boss_war_mgr.h"
#include "features/plunder/battle/battle_system.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/plunder/window/plunder_ui_ctrl.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/creatures/yoke_helper.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"

template class RegisterClass<LeagueWarModel>;

constinit Ref<LeagueWarModel> LeagueWarModel::instance;
constinit Event<void(int, BattleType)> LeagueWarModel::Event_LeagueWarOver;
constinit LeagueWarProgressState LeagueWarModel::state = LeagueWarProgressState::Null;
constinit BattleType LeagueWarModel::type = BattleType::None;
constinit float LeagueWarModel::progressTimer = 0;
constinit double LeagueWarModel::endOfWar = 0;
constinit int LeagueWarModel::AddSpeedIndex = 1;
constinit int LeagueWarModel::levelId = 1, LeagueWarModel::bossId = 50102;
constinit std::int64_t LeagueWarModel::bossRemainLife = 1000, LeagueWarModel::bosstotalLife = 2000;
constinit MapObject* LeagueWarModel::bossMapObject = nullptr;
constinit std::shared_ptr<GameProto::Boss_level_data> LeagueWarModel::bossLevelData;
constinit std::vector<int> LeagueWarModel::idList;

namespace {
/// Returns the creatures of the filled slots. Calls `countForYokes` with the id of each creature.
LeagueWarLineUp FightersOf(const auto& slots, void (*countForYokes)(int)) {
    LeagueWarLineUp fighters;
    for (const auto& slot : slots) {
        // A missing slot, a slot without data and the id 0 all count as empty. The result can
        // therefore be shorter than `slots`: creature, empty, creature gives two fighters, and the
        // second fighter comes from the third slot.
        if (!slot || !slot->objectData || slot->objectData->id == 0) continue;
        fighters.push_back(std::make_shared<LeagueWarLineUpData>());
        fighters.back()->id = slot->objectData->id;
        countForYokes(slot->objectData->id);
    }
    return fighters;
}

bool StandsIn(const LeagueWarLineUp& lineUp, const MapObject& target) {
    // Compares addresses, so two creatures of the same kind are told apart. A fighter whose
    // `mapObject` is still null matches nothing.
    return std::ranges::any_of(lineUp, [&](const auto& fighter) { return fighter->mapObject == &target; });
}
}  // namespace

void LeagueWarLineUpData::SetIsDie(bool dead) {
    // Set before the event is raised, so that a listener that calls `IsDie` reads the new value.
    isDie = dead;
    Event_Die(dead);
}

void LeagueWarModel::FirstStep() {
    LeagueBossWarFightingMgr::Instance()->Event_OnEndOfFighting.Add(this, &LeagueWarModel::Event_OnEndOfFighting);
    BattleSystem::Event_FrameBattleOver.Add(this, &LeagueWarModel::FightingOverInit);
    LeagueBossWarMgr::Event_SelfMapObjectDie.Add(this, &LeagueWarModel::Event_SelfMapObjectDie);
}

// --- the beginning of a war

void LeagueWarModel::BeginWar(BattleType kind) {
    // The old war has to go before the new state is written, because the cleanup sets `state` back
    // to `Null` and empties the line-ups.
    if (state != LeagueWarProgressState::Null) AbnormalDisconnectionInit(true);
    // Must precede `FightersOf`, which reports each creature of the new line-ups to the same
    // helper.
    YokeHelper::ResetYoke();
    state = LeagueWarProgressState::Wait;
    type = kind;
    LeagueBossWarFightingMgr::SetIsFighting(false);
}

void LeagueWarModel::StartLeagueBossWar() {
    const int level = bossLevelData ? static_cast<int>(bossLevelData->level()) : 0;
    const auto boss = TableDataMgr::GetSingleBossAttributesData(level);
    // The tables are searched before `BeginWar`, so an unknown level leaves `state`, and a war
    // that is still on, untouched.
    if (!boss || !TableDataMgr::GetSingleBossLevelData(level) || !TableDataMgr::GetSingleMapObjectData(boss->bossId)) {
        return Debug::LogErrorFormat("The boss of level {0} is not in the tables", level);
    }
    BeginWar(BattleType::LegueBoss);
    levelId = level;
    bossId = boss->bossId;
    InitLeagueBoss();
    // Follows `InitLeagueBoss` because it walks the line-ups that are built there. `AddSpeedIndex`
    // is kept between wars, so a player who chose speed 2 begins the next boss war with it.
    SetTimeScale(AddSpeedIndex);
    warMgr->Finghting();
}

void LeagueWarModel::InitLeagueBoss() {
    selfLineUpList = FightersOf(LeagueBossReadyModel::battleLineUpList, &YokeHelper::AddOneMonster_Attacker);
    bosstotalLife = static_cast<std::int64_t>(bossLevelData->total_hd());
    bossRemainLife = static_cast<std::int64_t>(bossLevelData->cur_hd());
    progressTimer = WAR_TIME;

    enemyLineUpList = {std::make_shared<LeagueWarLineUpData>()};
    LeagueWarLineUpData& boss = *enemyLineUpList.front();
    boss.id = bossId;
    boss.isBoss = true;
    // `bossMapObject` was cleared with the previous war, so this gives the life just taken from
    // `bossLevelData`. Once the scene sets the object, the same call follows the running fight.
    boss.remainLife = BossRemainLife();
    boss.bossLevelIndex = levelId;
    warMgr->Init(selfLineUpList, enemyLineUpList, BattleType::LegueBoss);
    idList = YokeHelper::ReportActivatedYokes(",");
}

void LeagueWarModel::StartPlunderBossWar() {
    BeginWar(BattleType::PlunderBattle);
    InitPlunderChallenge();
    warMgr->Finghting();
}

void LeagueWarModel::InitPlunderChallenge() {
    constexpr float kWithoutLimit = 60'000;
    // Keeps the trophy count from before the fight. The lines below empty what the previous
    // challenge collected.
    PlunderUICtrl::enterPlunderInProgressTropy = PlayerModel::Data().TrophyCount();
    PlunderInProgressModel::AllCollectData.clear();
    PlunderInProgressModel::tropyObjectIdCount = 0;
    progressTimer = kWithoutLimit;
    selfLineUpList = FightersOf(PlunderUIModel::battleLineUpList, &YokeHelper::AddOneMonster_Attacker);
    enemyLineUpList = FightersOf(PlunderInProgressModel::EnemyList, &YokeHelper::AddOneMonster_Defener);
    // Both line-ups have to be counted first, since `FightersOf` feeds the helper while it builds
    // them.
    idList = YokeHelper::ReportActivatedYokes("");
    warMgr->Init(selfLineUpList, enemyLineUpList, BattleType::PlunderBattle);
}

// --- speed

void LeagueWarModel::AddSpeed() {
    AddSpeedIndex = AddSpeedIndex < Max_Speed ? AddSpeedIndex + 1 : 1;
    SetTimeScale(AddSpeedIndex);
}

void LeagueWarModel::SetTimeScale(int scale) {
    for (const auto* lineUp : {&selfLineUpList, &enemyLineUpList}) {
        for (const auto& fighter : *lineUp) {
            // A fighter that has no scene object or no skeleton yet is passed over. The battle's
            // own time scale is set in any case, so the fight and the animations run at the same
            // rate.
            const MapObject* object = fighter->mapObject;
            if (object && object->skeletonAnimation) object->skeletonAnimation->SetSpeed(static_cast<float>(scale));
        }
    }
    BattleSystem::ModifyBattleTimescale(scale);
}

// --- the end of a war

void LeagueWarModel::Event_SelfMapObjectDie(MapObject& fallen) {
    // Searches the player's side only; a fallen enemy changes no `isDie` flag here.
    for (const auto& fighter : selfLineUpList) {
        if (fighter->mapObject == &fallen) fighter->SetIsDie(true);
    }
}

// The winner is not passed on: `Event_LeagueWarOver` tells listeners which war has ended, not who
// won it.
void LeagueWarModel::Event_OnEndOfFighting(FightingCamp) {
    Debug::Log("防守方为零结束战斗");
    FightingOverInit();
}

void LeagueWarModel::FightingOverInit() {
    // Has to be read before the cleanup, which resets `state`. If both end signals arrive for one
    // war, the second finds `Null` and announces nothing.
    const bool wasOn = state != LeagueWarProgressState::Null;
    AbnormalDisconnectionInit(false);
    endOfWar = FrameClock::RealTime();
    // Raised last, so a listener may begin the next war at once without this cleanup wiping it
    // out. `bossId` and `type` survive the cleanup and can still be passed on here.
    if (wasOn) Event_LeagueWarOver(bossId, type);
}

float LeagueWarModel::SecondsUntilResult() {
    constexpr double kSecondsOfEnd = 1;
    // Counts down one second of real time, independent of the battle's speed. For a war that ended
    // at 100.0, the call gives 0.6 at 100.4, and 0 from 101.0 on.
    return static_cast<float>(std::max(endOfWar + kSecondsOfEnd - FrameClock::RealTime(), 0.0));
}

// `exit` tells a war that is broken off (true) from one that ran to its end (false), and is handed
// on to the scene and the battle.
void LeagueWarModel::AbnormalDisconnectionInit(bool exit) {
    BossRemainLife();  // stores the boss's life before `bossMapObject` is cleared
    bossMapObject = nullptr;
    LeagueBossWarFightingMgr::Instance()->ClearCombatUnit();
    warMgr->StopEnterFightingAnimation();
    warMgr->ClearMonsterInstance(!exit);
    BattleSystem::UserQuitTheBattle(exit);
    selfLineUpList.clear();
    enemyLineUpList.clear();
    // The line-ups are empty by now, so this reaches no skeleton and only puts the battle's time
    // scale back to 1. `AddSpeedIndex` keeps the player's choice.
    SetTimeScale(1);
    state = LeagueWarProgressState::Null;
    LeagueBossWarFightingMgr::SetIsFighting(false);
}

// --- the creatures in the war

bool LeagueWarModel::IsLeagueFightingCombat(const MapObject& target) {
    return instance && (StandsIn(instance->enemyLineUpList, target) || StandsIn(instance->selfLineUpList, target));
}

bool LeagueWarModel::IsLeagueBoss(const MapObject& target) {
    // In a boss war the enemy line-up holds nobody but the boss, so standing in it is enough. The
    // type has to be checked because the arena fills the same list with ordinary creatures.
    return type == BattleType::LegueBoss && instance && StandsIn(instance->enemyLineUpList, target);
}

// --- the boss

std::int64_t LeagueWarModel::BossRemainLife() {
    // Each reading is also stored, so the last known life remains available after the scene object
    // is gone.
    if (bossMapObject) bossRemainLife = bossMapObject->CurrentHP();
    return bossRemainLife;
}

float LeagueWarModel::BOSSProgress() {
    // Both numbers become floats before the division; as integers, 500 of 2000 would give 0
    // instead of 0.25. A total of 0 gives 0.
    return bosstotalLife > 0 ? static_cast<float>(BossRemainLife()) / static_cast<float>(bosstotalLife) : 0;
}

std::string LeagueWarModel::BOSSProgressString() {
    return GlobalVariable::IntToString(static_cast<float>(BossRemainLife())) + "/" +
           GlobalVariable::IntToString(static_cast<float>(bosstotalLife));
}

// Uses the `levelId` of the latest boss war. Every call draws anew, so a caller that needs the
// same rewards twice must keep the result.
std::vector<CommonRewardData> LeagueWarModel::GetBossReward() {
    std::vector<CommonRewardData> rewards;
    const auto addFixed = [&](const RowList<int>& itemAndCount) {
        if (itemAndCount.size() >= 2) rewards.emplace_back(itemAndCount[0], itemAndCount[1]);
    };
    const auto addDrawn = [&](const OutputData* rule, const RowList<int>& counts) {
        const auto item = rule ? rule->GetOutputResult() : nullptr;
        // Adds nothing if the rule is missing, draws no item, or comes without both bounds for the
        // count.
        if (item && counts.size() >= 2) rewards.emplace_back(item->id, RandomInt(counts[0], counts[1]));
    };
    for (const auto& level : TableDataMgr::GetAllBossLevelDatas()) {
        if (level->id != levelId) continue;
        addFixed(level->output4);
        addDrawn(level->output1.get(), level->count1);
        addDrawn(level->output2.get(), level->count2);
        addFixed(level->output3);
    }
    return rewards;
}
