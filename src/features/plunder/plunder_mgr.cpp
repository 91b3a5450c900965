/*
 * Creates the creatures of both sides, counts the survivors, adds up the damage and finally
 * returns the creatures to their pools. `Init` creates them all inactive. The player's become
 * active when they are put down, through `Event_OneMonsterEnter`, and the enemies when
 * `PlunderFightingMgr` starts the fight. Each death lowers the count of its side, and the last one
 * on a side goes to `HandleFinalMonsterDead`. `ClearMonsterInstance` ends the cycle and must run
 * before the next `Init`.
 */
#include "features/plunder/plunder_mgr.h"

#include <numbers>

#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "engine/draw/sprite.h"
#include "engine/scene/register.h"
#include "features/battle/hurt_information_model.h"
#include "features/plunder/plunder_fighting_mgr.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "map/battle/bullet_base.h"
#include "map/battle/fighter_looks.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"

template class RegisterClass<PlunderMgr>;

using Raid = PlunderInProgressModel;

constinit Ref<PlunderMgr> PlunderMgr::instance;
// `playerCampList` keeps all of the player's creatures, even dead ones and those not put down,
// while `enterPlayerCampList` has only the living ones on the map. Dead enemies move from
// `enemyCampList` to `fallenEnemies`.
constinit PlunderMgr::Camp PlunderMgr::playerCampList, PlunderMgr::enterPlayerCampList, PlunderMgr::enemyCampList,
    PlunderMgr::fallenEnemies;
// The damage that each creature has dealt. The keys also tell which side a creature belongs to,
// and they stay after its death.
OrderedMap<MapObject*, std::int64_t> PlunderMgr::playerHurtDic, PlunderMgr::enemyHurtDic;
// Creatures still alive on each side. For the player this includes those not put down yet; -1
// means that the end of the raid has been announced.
constinit int PlunderMgr::theEnemyRemainingAmount = 0, PlunderMgr::theRemainingAmount = 0;

namespace {
void ShowBonds(MapObject& creature, const YokeList& bonds) {
    FighterLooks::AddBondEffects(creature, bonds, "DragObject", "Floating", 1);
}

const MapObject* DrawHouse() {
    const auto& houses = MapMgr::sleepBuildingList();
    Debug::Log(houses.empty() ? "没有发现龙屋" : "发现一个龙屋");
    if (houses.empty()) return nullptr;
    return houses[static_cast<std::size_t>(RandomInt(0, static_cast<int>(houses.size())))];
}

/// Returns a place on a circle around the house, or a random place if there is no house. `turn` is the angle on the
/// circle in radians.
Vec3 PlaceOfDefender(const MapObject* house, float turn) {
    constexpr float kRadius = 2;
    // A turn of 0 is 2 units to the right of the house, and a quarter turn is 2 units above it.
    if (house) return house->Object().Position() + Vec3(std::cos(turn), std::sin(turn)) * kRadius;
    return {static_cast<float>(RandomInt(-28, -5)), static_cast<float>(RandomInt(12, 22))};
}
}  // namespace

void PlunderMgr::FirstStep() {
    // The event is static, so an older registration is removed first. Otherwise each creature
    // would enter twice.
    Raid::Event_OneMonsterEnter.Remove(&Event_OneMonsterEnter);
    Raid::Event_OneMonsterEnter.Add(&Event_OneMonsterEnter);
}

void PlunderMgr::Step(float seconds) {
    PlunderFightingMgr::MakeRoom(seconds);
}

// --- creating creatures

void PlunderMgr::Init(const PlunderLineUp& own, const Defenders& enemies) {
    theEnemyRemainingAmount = theRemainingAmount = 0;
    // This only forgets the creatures. Those of an earlier raid must already have been released by
    // `ClearMonsterInstance`.
    for (Camp* camp : {&playerCampList, &enterPlayerCampList, &enemyCampList, &fallenEnemies}) camp->clear();
    playerHurtDic.clear();
    enemyHurtDic.clear();
    for (PlunderLineUpData* slot : own) {
        if (slot) AddOwn(*slot);
    }
    const MapObject* house = DrawHouse();
    if (house) buildAppearPostion = house->Object().Position();
    constexpr float kFullTurn = 2 * std::numbers::pi_v<float>;
    float turn = RandomFloat(0, kFullTurn);
    for (const auto& slot : enemies) {
        if (slot) AddEnemy(slot->objectData->id, PlaceOfDefender(house, turn));
        // Empty slots advance the angle too, so each slot has its own place on the circle. With
        // five slots they are 72 degrees apart.
        turn += kFullTurn / static_cast<float>(enemies.size());
    }
}

void PlunderMgr::AddOwn(PlunderLineUpData& slot) {
    const int id = slot.objectData->id;
    MapObject& creature = MapMgr::CreateMapObject(id, -1);
    if (const auto row = TableDataMgr::GetSingleMonsterAttributesData(id)) creature.InitializeAttackData(*row);
    creature.SetOwnerHpAddon();
    creature.Object().SetActive(false);
    ShowBonds(creature, YokeHelper::GetActivatedYoke_Attacker(id));
    // `Event_OneMonsterEnter` and `PlunderFightingMgr` find the creature through this pointer.
    slot.monsterObject = &creature;
    playerCampList.push_back(&creature);
    playerHurtDic[&creature] = 0;
    ++theRemainingAmount;
}

void PlunderMgr::AddEnemy(int id, Vec3 place) {
    const auto row = TableDataMgr::GetSingleMonsterAttributesData(id);
    MapObject& creature = MapMgr::CreateMapObject(id, -1);
    creature.Object().SetPosition(place);
    if (row) creature.InitializeOtherPlayerAttackData(*row, Raid::enemyMonsterSkinDic);
    creature.SetEnemyHpAddon(row.get(), Raid::handbookBonus);
    creature.Object().SetActive(false);
    ShowBonds(creature, YokeHelper::GetActivatedYoke_Defender(id));
    // Removing the handlers first ensures that each is bound just once; a second
    // `Event_BeAttacked` would count damage twice.
    RelieveEvent(creature, false);
    creature.Event_SelfDeadBeforAnimation.Add(&Event_EnemyDead);
    creature.Event_BeAttacked.Add(&Event_BeAttacked);
    creature.Event_GetDyingAnimationDuration.Add(&Event_GetEnemyDyingAnimationDuration);
    enemyCampList.push_back(&creature);
    enemyHurtDic[&creature] = 0;
    ++theEnemyRemainingAmount;
}

// Requires that `AddOwn` has set `monsterObject`. The player's creatures get their handlers only
// here, so those still in reserve have none.
void PlunderMgr::Event_OneMonsterEnter(Vec2, PlunderLineUpData& slot) {
    MapObject& creature = *slot.monsterObject;
    RelieveEvent(creature, true);
    creature.Event_SelfDeadBeforAnimation.Add(&Event_SelfDead);
    creature.Event_BeAttacked.Add(&Event_BeAttacked);
    creature.Event_GetDyingAnimationDuration.Add(&Event_GetSelfDyingAnimationDuration);
    creature.Object().SetActive(true);
    enterPlayerCampList.push_back(&creature);
}

// --- harvesting

MapObject* PlunderMgr::FindOneMonster(const MapObject& target) {
    using enum StatusName;
    using enum PlunderInProgressUIState;
    static constexpr std::array kEasiestToSpare{Idle, MoveToCollect, MoveToBuild, Collecting};
    // Harvesting is possible before and after the fight, but not while observing or fighting.
    const bool mayHarvest =
        Raid::PlunderProgressState != ObservationPeriod && Raid::PlunderProgressState != BattlePeriod;
    MapObject* chosen = mayHarvest ? MapMgr::EasiestToSpare(enterPlayerCampList, kEasiestToSpare, target) : nullptr;
    if (chosen) {
        // The creature may have been walking or collecting, so it drops that before the caller
        // gives it a new task.
        chosen->SwitchStatus(Idle);
    } else {
        Debug::Log("双击操作未找到龙");
    }
    return chosen;
}

// --- fighting

FightingCamp PlunderMgr::GetMonsterFightingCamp(const MapObject& creature) {
    // The maps have non-const keys. The pointer is only compared, so the creature is not changed.
    auto* key = const_cast<MapObject*>(&creature);
    if (playerHurtDic.contains(key)) return FightingCamp::PlayerCamp;
    return enemyHurtDic.contains(key) ? FightingCamp::EnemyCamp : FightingCamp::None;
}

void PlunderMgr::Event_BeAttacked(MapObject& creature, BulletBase& bullet) {
    const BulletData& shot = *bullet.Data();
    const FightingCamp shooter = GetMonsterFightingCamp(*shot.Attacker);
    // The damage is credited to the shooter, not to the creature that was hit. A shooter that has
    // died since still counts, because its key remains. The camp check guarantees that `[]` adds
    // no new entry.
    if (shooter == FightingCamp::PlayerCamp) playerHurtDic[shot.Attacker] += shot.TotalDamage();
    if (shooter == FightingCamp::EnemyCamp) enemyHurtDic[shot.Attacker] += shot.TotalDamage();
    FighterLooks::ShowHit(creature, shot, GetMonsterFightingCamp(creature) == FightingCamp::PlayerCamp);
}

// The next two functions must not remove the handler of `Event_GetDyingAnimationDuration`, because it is called after
// them.

void PlunderMgr::Event_SelfDead(MapObject& creature) {
    creature.Event_SelfDeadBeforAnimation.Remove(&Event_SelfDead);
    // The count may be lowered only once per creature, so one that has already left the list is
    // ignored.
    if (std::erase(enterPlayerCampList, &creature) == 0) return;
    creature.Event_BeAttacked.Remove(&Event_BeAttacked);
    // Creatures in reserve are counted too, so 0 means that the player has none left at all.
    if (--theRemainingAmount == 0) HandleFinalMonsterDead(creature);
}

void PlunderMgr::Event_EnemyDead(MapObject& creature) {
    creature.Event_SelfDeadBeforAnimation.Remove(&Event_EnemyDead);
    if (std::erase(enemyCampList, &creature) == 0) return;
    creature.Event_BeAttacked.Remove(&Event_BeAttacked);
    // `ClearMonsterInstance` must still release this enemy. The player's dead need no such list,
    // because they stay in `playerCampList`.
    fallenEnemies.push_back(&creature);
    if (--theEnemyRemainingAmount == 0) HandleFinalMonsterDead(creature);
}

float PlunderMgr::Event_GetSelfDyingAnimationDuration(MapObject& creature) {
    creature.Event_GetDyingAnimationDuration.Remove(&Event_GetSelfDyingAnimationDuration);
    // The death has already been counted by now, so the last creature of a side passes 0.
    return FighterLooks::DyingSeconds(theRemainingAmount);
}

float PlunderMgr::Event_GetEnemyDyingAnimationDuration(MapObject& creature) {
    creature.Event_GetDyingAnimationDuration.Remove(&Event_GetEnemyDyingAnimationDuration);
    return FighterLooks::DyingSeconds(theEnemyRemainingAmount);
}

void PlunderMgr::TellGameOverOnce() {
    if (theRemainingAmount != 0) return;
    // Marks the end as announced before raising the event, so that a further call, even from a
    // handler, returns at once.
    theRemainingAmount = -1;
    Raid::Event_PlunderGameOver();
}

// --- returning creatures to their pools

void PlunderMgr::RelieveEvent(MapObject& creature, bool isOwn) {
    creature.Event_SelfDeadBeforAnimation.Remove(isOwn ? &Event_SelfDead : &Event_EnemyDead);
    creature.Event_GetDyingAnimationDuration.Remove(isOwn ? &Event_GetSelfDyingAnimationDuration
                                                          : &Event_GetEnemyDyingAnimationDuration);
    creature.Event_BeAttacked.Remove(&Event_BeAttacked);
}

void PlunderMgr::Release(MapObject& creature, bool isOwn) {
    // Remove the handlers first, so that none of them can run while the animation and status are
    // reset.
    RelieveEvent(creature, isOwn);
    creature.Event_DeathAnimationFinish.Remove(&FinalMonster_DeathAnimationFinish);
    creature.StopDyingAnimation();
    creature.SwitchStatus(StatusName::Idle);
    // Remove the other player's skin bonus, or the next user of this pooled object would get it.
    creature.InitSkinAttackData();
    MapMgr::RecycleEntityMapObject(creature);
}

void PlunderMgr::ClearMonsterInstance() {
    EndStaging();
    // This must come before the release, because the keys of both maps are the creatures
    // themselves.
    HurtInformationModel::GetHurtInformation(playerHurtDic, enemyHurtDic);
    // Just cleared, because these creatures are also in `playerCampList`. Releasing both lists
    // would recycle them twice.
    enterPlayerCampList.clear();
    // The list is emptied before the loop, so nothing called during the release finds a creature
    // in it that has already been recycled.
    for (MapObject* own : std::exchange(playerCampList, {})) Release(*own, true);
    for (Camp* enemies : {&enemyCampList, &fallenEnemies}) {
        for (MapObject* enemy : std::exchange(*enemies, {})) Release(*enemy, false);
    }
}
