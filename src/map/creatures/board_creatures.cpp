/*
 * Keeps account of which creatures on the map are awake and which sleep in houses, and holds the
 * number of awake ones on the home map to the player's limit. Entering or leaving a house moves a
 * creature between the two lists of MapMgr. Changes that can affect the limit set
 * delayTriggerControlMonsterLimit instead of calling ControlMonsterLimit in the middle of a
 * change. When a garden map starts, the houses are set up first, then rested creatures are settled
 * together, and then the timers start. The last methods report the player's deeds to the task
 * system.
 */
#include "map/creatures/board_creatures.h"

#include <limits>

#include "account/analytics/tdga_model.h"
#include "core/app/is_in.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "map/board/board_events.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/creatures/creature_support.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/objects/map_object.h"
#include "storage/player_profile.h"
#include "ui/animations/anim_mgr.h"

constinit Event<void()> BoardCreatures::Event_AllMonsterSleep;

namespace {
constexpr int kAllAsleepText = 22900008;
constexpr int kFirstEnemyProducer = 71400, kLastEnemyProducer = 71499;

void CallSleepersOut(int room) {
    // Sleepers are collected first, because leaving a house can remove them from the list that is
    // being walked. With room for 2 and action points of 0, 3, 1 and 5, the second and third
    // sleepers are called.
    std::vector<MapObject*> called;
    for (MapObject* sleeper : MapMgr::sleepMonsterList()) {
        if (sleeper->CurrentAP() > 0 && std::ssize(called) < room) called.push_back(sleeper);
    }
    for (MapObject* sleeper : called) sleeper->Target().ExitOneMonsterFromHome(*sleeper);
}

// Sends home as many walkers as exceed the limit. Creatures that are held by the player, merging
// or just leaving a house are passed over, and they do not reduce the surplus either.
void SendWalkersHome(int surplus) {
    std::vector<MapObject*> spare;
    bool areSomeLeaving = false;
    for (MapObject* walker : MapMgr::activeMonsterList()) {
        using enum StatusName;
        const StatusName state = walker->CurrentStatusName();
        areSomeLeaving |= state == QuitHomeAnimation;
        if (state == Select || state == Drag || state == QuitHomeAnimation) continue;
        if (walker->CurrentMergeState() == MergeState::MergeAnimation) continue;
        // These creatures are tired or already going to bed, so they count towards the surplus
        // without an order. With a surplus of 3, one such creature and four spare ones, only the
        // first two spare ones are sent.
        if (walker->CurrentAP() < 1 || state == MoveToSleep || state == EnterHomeAnimation) {
            --surplus;
        } else {
            spare.push_back(walker);
        }
    }
    for (MapObject* walker : spare) {
        if (surplus-- <= 0) return;
        // Ends what the walker is doing before it gets a house as its new target.
        walker->SwitchStatusToIdle();
        walker->SpecifiedTargetObject(MapMgr::GetOneMapObjectToSleep());
    }
    // check again in the next frame, because creatures that are leaving a house can't turn back yet
    if (surplus > 0 && areSomeLeaving) MapMgr::delayTriggerControlMonsterLimit = true;
}

void MoveBetweenLists(MapObject& creature, std::vector<MapObject*>& from, std::vector<MapObject*>& to) {
    if (!Unlist(from, creature)) {
        // Only logged: the creature still joins the other list, so that it does not vanish from
        // both.
        Debug::LogErrorFormat("Creature {0} is not in the list that it leaves", creature.MonsterOnlyId());
    }
    if (IsListed(to, creature)) {
        return Debug::LogErrorFormat("Creature {0} is in the list that it joins already", creature.MonsterOnlyId());
    }
    to.push_back(&creature);
}

void MarkAsAtHome(const MapObject& creature, bool atHome) {
    if (PlunderLineUpData* record = MonsterMgr::GetMonsterLineUp(creature.MonsterOnlyId())) {
        record->SetState(BiologicalState::InBaseCampHome, atHome);
    }
}

void CountAllAsleep() {
    const int before = PlayerProfile::LoadAllMonsterSleepCount();
    // The count goes on rising, but only the first two times are reported: a stored 0 sends the
    // first event, 1 the second, and from 2 on nothing is sent.
    PlayerProfile::SaveAllMonsterSleepCount(before + 1);
    if (before > 1) return;
    TDGAModel::UserDefineEvent(
        before == 0 ? SelfEvent::FRIST_DRAGON_ALL_SLEEP_LEVEL : SelfEvent::TWO_DRAGON_ALL_SLEEP_LEVEL,
        std::to_string(PlayerModel::Data().Level()));
}

void TellWhenAllSleep() {
    // A map without any creatures must not count as all asleep, so at least one sleeper is
    // required.
    if (!IsIn(GameState::MainSceneMode) || !MapMgr::activeMonsterList().empty() || MapMgr::sleepMonsterList().empty())
        return;
    AnimMgr::PlaySecondLevelTip(L10NMgr::GetText(kAllAsleepText));
    MapMgr::Event_AllMonsterSleep();
}

/// Restores the action points of rested creatures, which then leave their houses. On the home map, only as many leave
/// as the limit of awake creatures allows, chosen at random.
void SettleRests(std::vector<WakeUp> rested) {
    for (int i = static_cast<int>(rested.size()) - 1; i > 0; --i) {
        std::swap(rested[static_cast<std::size_t>(i)], rested[static_cast<std::size_t>(RandomInt(0, i))]);
    }
    int room = MapMgr::RoomForWalkers();
    OrderedMap<MapObject*, std::vector<WakeUp>> byHouse;
    for (WakeUp& each : rested) {
        // With room for 2 and four rested creatures, the first two may leave, but all four are
        // passed on to get their action points. If the limit is already exceeded, room is negative
        // and no one is marked here.
        if (room-- > 0) each.exit = true;
        byHouse[each.creature->TargetObject()].push_back(each);
    }
    // Each house gets all its creatures in one call.
    for (auto& [house, wakeUps] : byHouse) house->RecoverMonsterAP(std::move(wakeUps));
}
}  // namespace

// --- the limit of awake creatures

int BoardCreatures::RoomForWalkers() {
    // Other maps have no limit, so the largest integer makes room for everyone. On the home map
    // the result is negative when too many are awake.
    if (!IsIn(GameState::MainSceneMode)) return std::numeric_limits<int>::max();
    return PlayerModel::MonsterLimit() - static_cast<int>(MapMgr::activeMonsterList().size());
}

void BoardCreatures::ControlMonsterLimit() {
    const int room = RoomForWalkers();
    // A room of exactly zero needs no action. The two branches exclude each other, so one call
    // never wakes creatures and sends others home.
    if (room > 0) CallSleepersOut(room);
    if (room < 0) SendWalkersHome(-room);
}

void BoardCreatures::MonsterRelatedUpdate() {
    auto& newcomers = MapMgr::floatingAnimationList();
    // Only two or more newcomers are animated together here. The list is emptied in either case,
    // so a single one is not carried over to the next call.
    if (newcomers.size() > 1) AnimMgr::PlayFloatingGeneralAnimatiom(newcomers);
    newcomers.clear();
}

MapObject* BoardCreatures::GetEnemyInstance() {
    const auto& zombies = MapMgr::zombieList();
    return zombies.empty() ? nullptr
                           : zombies[static_cast<std::size_t>(RandomInt(0, static_cast<int>(zombies.size())))];
}

bool BoardCreatures::CheckMapHasEnemyProducer() {
    // Both ends of the range belong to it, and the search stops at the first id that has a pool.
    for (int id = kFirstEnemyProducer; id <= kLastEnemyProducer; ++id) {
        if (MapMgr::HasPool(id)) return true;
    }
    return false;
}

// --- houses

void BoardCreatures::InitializeAllSleepBuilding() {
    // This is a copy, so the loops below stay valid if setting up a house changes the list in
    // MapMgr.
    const std::vector<MapObject*> houses = MapMgr::sleepBuildingList();
    // Chapters have no houses. There, creatures begin in the middle of the first view.
    const Vec3 firstView = MapMgr::GetWorldPosByPoint(MapKind::Current().FirstView().value_or(Point()));
    const Vec2 start = (houses.empty() ? firstView : houses.front()->Object().Position()).XY();
    for (MapObject* creature : MapMgr::activeMonsterList()) creature->Object().SetPosition(start);
    if (!MapKind::Current().IsGarden()) return;

    std::vector<WakeUp> rested;
    for (MapObject* house : houses) {
        house->InitializeBuildingGameData();
        std::ranges::copy(house->GetRecoverMonsters(), std::back_inserter(rested));
    }
    // The rested creatures of all houses are settled in one call, because they share the room
    // under the limit. Settling them house by house would favour the first houses.
    SettleRests(std::move(rested));
    for (MapObject* house : houses) house->InitializeBuildingTimer();
    MapMgr::delayTriggerControlMonsterLimit = true;
    TellWhenAllSleep();
}

void BoardCreatures::MonsterEnterSleepBuilding(MapObject& creature) {
    MoveBetweenLists(creature, MapMgr::activeMonsterList(), MapMgr::sleepMonsterList());
    if (IsIn(GameState::MainSceneMode)) MarkAsAtHome(creature, true);
    // Must follow the move, because the list of awake creatures is empty only after the last one
    // has left it.
    if (MapMgr::activeMonsterList().empty()) CountAllAsleep();
}

void BoardCreatures::MonsterQuitSleepBuilding(MapObject& creature) {
    MoveBetweenLists(creature, MapMgr::sleepMonsterList(), MapMgr::activeMonsterList());
    // When the home map is unloaded, keep the mark: other maps need to know which creatures sleep in its houses.
    if (!MapMgr::isMapClearing) MarkAsAtHome(creature, false);
}

void BoardCreatures::Response_EnterSleepBuilding(MapObject& creature) {
    MonsterEnterSleepBuilding(creature);
    // The newcomer has freed a place, which a sleeper with action points may now take.
    MapMgr::delayTriggerControlMonsterLimit = true;
    TellWhenAllSleep();
}

void BoardCreatures::Response_QuitSleepBuilding(MapObject& creature, RestingCreature::QuitBuildingReason reason) {
    using enum RestingCreature::QuitBuildingReason;
    MonsterQuitSleepBuilding(creature);
    // These exits can push the number of awake creatures over the limit, so the check may send
    // others home. Other reasons do not ask for a check.
    if (reason == TimeOver || reason == ClickBuilding) MapMgr::delayTriggerControlMonsterLimit = true;
}

// --- tasks

void BoardCreatures::Reposne_ItemDead(MapObject& item) {
    BoardEvents::taskDeed(item.IsZombies() ? TaskType::Kill : TaskType::Destroy, item.Id(), 1);
}
void BoardCreatures::Response_Click(MapObject& item) {
    BoardEvents::taskDeed(TaskType::Click, item.Id(), 1);
}
void BoardCreatures::Resposne_PlaceMonsterOnCollectableMapObject(MapObject&, MapObject& target) {
    // The task counts the object on which the creature was placed, not the creature.
    BoardEvents::taskDeed(TaskType::PlaceMonster, target.Id(), 1);
}
void BoardCreatures::Response_CollectSuccess(int targetId, int, int, Point) {
    BoardEvents::taskDeed(TaskType::Collect, targetId, 1);
}
void BoardCreatures::Response_NaturalDeath(int id) {
    // Reported as a type of its own, so it does not count as a kill or as destruction.
    BoardEvents::taskDeed(TaskType::NaturalDeath, id, 1);
}
