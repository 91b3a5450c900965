/*
 * Takes a war from its start to its teardown. The state, type and boss values are static, so they
 * can be read without an instance, while the two line-ups belong to the instance. `FirstStep`
 * subscribes to the events that drive the war: both ways in which a battle can end lead to
 * `FightingOverInit`, which tears the war down and then reports it. `BeginWar` uses the same
 * teardown for a war that is still on, but reports nothing.
 */
#include "features/battle/league_war_model.h"

#include "engine/base/debug.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "features/battle/battle_system.h"
#include "features/battle/league_boss_war_fighting_mgr.h"
#include "features/battle/league_boss_war_mgr.h"
#include "map/creatures/yoke_helper.h"
#include "map/objects/map_object.h"

template class RegisterClass<LeagueWarModel>;

constinit Ref<LeagueWarModel> LeagueWarModel::instance;
constinit Event<void(int, BattleType)> LeagueWarModel::Event_LeagueWarOver;
constinit LeagueWarProgressState LeagueWarModel::state = LeagueWarProgressState::Null;
constinit BattleType LeagueWarModel::type = BattleType::None;
constinit float LeagueWarModel::progressTimer = 0;
constinit double LeagueWarModel::endOfWar = 0;
constinit int LeagueWarModel::levelId = 1, LeagueWarModel::bossId = 50102;
constinit std::int64_t LeagueWarModel::bossRemainLife = 1000;
constinit MapObject* LeagueWarModel::bossMapObject = nullptr;
constinit std::vector<int> LeagueWarModel::idList;

namespace {
// Compares addresses, so a fighter whose `mapObject` is still null matches no target.
bool StandsIn(const LeagueWarLineUp& lineUp, const MapObject& target) {
    return std::ranges::any_of(lineUp, [&](const auto& fighter) { return fighter->mapObject == &target; });
}
}  // namespace

// `isDie` is written before the event, so a listener that calls `IsDie` already gets the new
// value.
void LeagueWarLineUpData::SetIsDie(bool dead) {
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
    if (state != LeagueWarProgressState::Null) AbnormalDisconnectionInit(true);
    YokeHelper::ResetYoke();
    state = LeagueWarProgressState::Wait;
    type = kind;
    LeagueBossWarFightingMgr::SetIsFighting(false);
}

// --- speed

void LeagueWarModel::AddSpeed() {
    AddSpeedIndex = AddSpeedIndex < Max_Speed ? AddSpeedIndex + 1 : 1;
    SetTimeScale(AddSpeedIndex);
}

// Sets the speed of the creatures' animations and of the battle steps together, so that they stay
// in step. `AddSpeedIndex` is not written here, so the reset to 1 in the teardown leaves the
// player's choice alone.
void LeagueWarModel::SetTimeScale(int scale) {
    for (const auto* lineUp : {&selfLineUpList, &enemyLineUpList}) {
        for (const auto& fighter : *lineUp) {
            const MapObject* object = fighter->mapObject;
            if (object && object->skeletonAnimation) object->skeletonAnimation->SetSpeed(static_cast<float>(scale));
        }
    }
    BattleSystem::ModifyBattleTimescale(scale);
}

// --- the end of a war

void LeagueWarModel::Event_SelfMapObjectDie(MapObject& fallen) {
    for (const auto& fighter : selfLineUpList) {
        if (fighter->mapObject == &fallen) fighter->SetIsDie(true);
    }
}

void LeagueWarModel::Event_OnEndOfFighting(FightingCamp) {
    Debug::Log("防守方为零结束战斗");
    FightingOverInit();
}

// The state is read before the teardown, which sets it to `Null`. A second call for the same war
// therefore raises no event. `bossId` and `type` survive the teardown and can still be passed on.
void LeagueWarModel::FightingOverInit() {
    const bool wasOn = state != LeagueWarProgressState::Null;
    AbnormalDisconnectionInit(false);
    endOfWar = FrameClock::RealTime();
    if (wasOn) Event_LeagueWarOver(bossId, type);
}

float LeagueWarModel::SecondsUntilResult() {
    constexpr double kSecondsOfEnd = 1;
    // If the war ended at 100.0, a call at 100.4 returns 0.6 and a call at 103 returns 0.
    return static_cast<float>(std::max(endOfWar + kSecondsOfEnd - FrameClock::RealTime(), 0.0));
}

void LeagueWarModel::AbnormalDisconnectionInit(bool exit) {
    BossRemainLife();  // stores the boss's life before `bossMapObject` is cleared
    bossMapObject = nullptr;
    LeagueBossWarFightingMgr::Instance()->ClearCombatUnit();
    warMgr->StopEnterFightingAnimation();
    warMgr->ClearMonsterInstance(!exit);
    BattleSystem::UserQuitTheBattle(exit);
    selfLineUpList.clear();
    enemyLineUpList.clear();
    SetTimeScale(1);
    state = LeagueWarProgressState::Null;
    LeagueBossWarFightingMgr::SetIsFighting(false);
}

// --- the creatures in the war

bool LeagueWarModel::IsLeagueFightingCombat(const MapObject& target) {
    return instance && (StandsIn(instance->enemyLineUpList, target) || StandsIn(instance->selfLineUpList, target));
}

// In a boss war the whole enemy line-up counts as bosses; `isBoss` is not consulted.
bool LeagueWarModel::IsLeagueBoss(const MapObject& target) {
    return type == BattleType::LegueBoss && instance && StandsIn(instance->enemyLineUpList, target);
}

// --- the boss

std::int64_t LeagueWarModel::BossRemainLife() {
    // Once `bossMapObject` is null, the last stored life is returned.
    if (bossMapObject) bossRemainLife = bossMapObject->CurrentHP();
    return bossRemainLife;
}
