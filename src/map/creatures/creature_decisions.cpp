/*
 * Decides what a creature or an enemy does next. For creatures, each kind of map has a chain of
 * steps in order of priority: a step that returns true ends the decision, and strolling is the
 * fallback. The steps draw a target from the lists of `MapMgr`, mostly at random, and hand it to
 * `SpecifiedTargetObject`; `CalculateBehaviour` tells which action suits a pair of object and
 * target. The rest picks a creature to answer a double tap and counts how many are busy
 * harvesting.
 */
#include "map/creatures/creature_decisions.h"

#include <array>
#include <functional>
#include <limits>

#include "config/rows/map_rows.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/creatures/creature_support.h"
#include "map/creatures/focus_collect.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/collect_ball.h"
#include "map/objects/producers/collect_mgr.h"

namespace {
constexpr int kBuildChance = 30;  // chance in percent that a creature builds although its type is not `Builder`
constexpr int kStrollChanceOnDeadLand = 20;  // percent
constexpr float kStrollDistance = 4;
constexpr int kManyBalls = 101;  // row of the client value table

bool IsAvailable(const MapObject& target) {
    const StatusName state = target.CurrentStatusName();
    return state != StatusName::Drag && state != StatusName::DeadAnimationStatus && state != StatusName::DeadStatus;
}
bool IsUntaken(const MapObject& target) {
    return target.CurrentItemStatus() == ItemStatus::None;
}
bool IsRipe(const MapObject& target) {
    return target.CanCollected() == CanNoBeCollectedReasonEnum::Normal;
}
bool IsHarvesting(const MapObject& creature) {
    const StatusName state = creature.CurrentStatusName();
    return state == StatusName::MoveToCollect || state == StatusName::Collecting;
}

// Draws as many times as the list is long, and may draw the same object again. It can therefore
// return null although something fits: with one fitting object among three, all draws miss in 8 of
// 27 cases. An empty list gives null without a draw.
MapObject* PickByChance(std::span<MapObject* const> list, bool (*fits)(const MapObject&)) {
    const int count = static_cast<int>(list.size());
    for (int tries = 0; tries < count; ++tries) {
        MapObject* drawn = list[static_cast<std::size_t>(RandomInt(0, count))];
        if (fits(*drawn)) return drawn;
    }
    return nullptr;
}

// --- steps of a decision, tried in order until one returns true

void Stroll(MapObject& creature) {
    const Vec3 here = creature.Object().Position();
    const MapGrid* below = MapMgr::GetMapGridData(here);
    // On dead land the creature stays where it is for 80 of 100 draws. Where there is no cell
    // below, it strolls without a draw.
    if (below && !below->IsCured() && RandomInt(0, 100) >= kStrollChanceOnDeadLand) return;
    creature.SetTargetPos(MapMgr::GetWanderPosition(here));
}

/// Sends a creature that carries a harvest to a free cell, or lets it stroll if no cell is free. A tired creature then
/// lays the harvest into a ball, unless there are many, so that it can rest.
bool Carry(MapObject& creature) {
    const CollectBall* article = creature.CollectArticleMapObject();
    if (!article) return false;
    MapGridList room;
    if (MapMgr::GetPlacableGrids(creature.InstantPos(), *article->data, nullptr, room, true)) {
        creature.SpecifiedTargetObject(room.front()->Vegetation());
    } else if (creature.IsTired() && !TrophyBallMgr::AreMoreBallsThan(kManyBalls)) {
        creature.UnloadingCollectObject(creature.Object().Position());
        // False although the harvest has been laid down, so that the chain goes on to the steps
        // after `Carry`, such as `RestAtHome`.
        return false;
    } else {
        Stroll(creature);
    }
    return true;
}

bool Fight(MapObject& creature) {
    // As long as the list has entries, this step ends the decision, even if the draw finds no
    // available target.
    if (MapMgr::monsterAttackList().empty()) return false;
    creature.SpecifiedTargetObject(MapMgr::GetOneMapObjectToAttackForMonster());
    return true;
}

bool RestAtHome(MapObject& creature) {
    // A creature without action points that finds no house here is also refused by `Build` and
    // `HarvestAtHome`, and so ends up strolling.
    if (creature.CurrentAP() > 0 || MapMgr::sleepBuildingList().empty()) return false;
    creature.SpecifiedTargetObject(MapMgr::GetOneMapObjectToSleep());
    return true;
}

bool RestInOutpost(MapObject& creature, MapObject* outpost) {
    if (creature.AnniversaryAP() > 0 || !outpost) return false;
    creature.SpecifiedTargetObject(outpost);
    return true;
}

bool Build(MapObject& creature) {
    if (creature.CurrentAP() < 1 || MapMgr::foundationList().empty()) return false;
    // Creatures of the type `Builder` skip the draw; others go on for the values 0 to 29 and leave
    // the foundation alone for the rest.
    if (creature.MonsterEnumType() != MonsterType::Builder && RandomInt(0, 100) >= kBuildChance) return false;
    creature.SpecifiedTargetObject(MapMgr::GetOneMapObjectToBuild());
    return true;
}

bool HasFocus() {
    return !FocusCollect::showCollectingSpriteDict().empty();
}

bool HarvestFocus(MapObject& creature) {
    for (const auto& [marked, marker] : FocusCollect::showCollectingSpriteDict()) {
        // The first marked object that passes both tests is taken, in the order of the container.
        if (!IsRipe(*marked) || CollectMgr::IsAllMonsterCollectWithFocus(*marked)) continue;
        creature.SpecifiedTargetObject(marked);
        creature.SetDoubleClickTag(true);
        return true;
    }
    return false;
}

/// Like `HarvestFocus`, but requires some free cells. If there are enough and no marked object is free, the creature
/// waits instead of strolling.
bool HarvestFocusAway(MapObject& creature) {
    if (!HasRoomAway()) return false;
    HarvestFocus(creature);
    return true;
}

/// Sends the creature to harvest any object. Does nothing if the player has switched off automatic harvesting, or if a
/// third of the awake creatures are harvesting already.
bool HarvestUnasked(MapObject& creature) {
    // Rounded up, so that a single awake creature may still harvest: 1 to 3 creatures give 1, and
    // 4 give 2.
    const int third = (static_cast<int>(MapMgr::activeMonsterList().size()) + 2) / 3;
    if (!GlobalVariable::AutoCollect || MapMgr::GetHaverstAndTransporstMonsterCount() >= third) return false;
    MapObject* target = HasRoomAtHome() ? MapMgr::GetOneMapObjectToCollect() : nullptr;
    creature.SpecifiedTargetObject(target);
    // Without a target the step counts as not taken, and the creature strolls.
    return target != nullptr;
}

bool HarvestAtHome(MapObject& creature) {
    if (creature.CurrentAP() < 1) return false;
    // While anything is marked, unmarked objects are not harvested, even if no marked one is free.
    return HasFocus() ? HasRoomAtHome() && HarvestFocus(creature) : HarvestUnasked(creature);
}

bool HarvestInChapter(MapObject& creature) {
    if (HasFocus()) return HarvestFocusAway(creature);
    // Here a fixed limit applies instead of a third of the creatures, and action points do not
    // matter.
    if (MapMgr::GetHaverstAndTransporstMonsterCount() >= MapMgr::Haverst_Limit || !HasRoomAway()) return false;
    creature.SpecifiedTargetObject(MapMgr::GetOneMapObjectToCollect());
    return true;
}

bool HarvestAtAnniversary(MapObject& creature) {
    if (creature.AnniversaryAP() < 1) return false;
    return HasFocus() ? HarvestFocusAway(creature) : HarvestUnasked(creature);
}
}  // namespace

// --- decisions

void CreatureDecisions::MonsterAIForBasecamp(MapObject& item) {
    // Until this part of the tutorial is complete, creatures stroll and take up no work.
    if (!GuideProgress::IsTutorialComplete(TutorialSection::NewMandatory_DoubleCollect)) return Stroll(item);
    // The order sets the priorities. `Carry` has to come first, because `CalculateBehaviour`
    // answers `Transport` for a creature with a harvest, whatever its target is.
    if (!(Carry(item) || Fight(item) || RestAtHome(item) || Build(item) || HarvestAtHome(item))) Stroll(item);
}

void CreatureDecisions::MonsterAIForChapter(MapObject& item) {
    if (!(Carry(item) || Fight(item) || HarvestInChapter(item))) Stroll(item);
}

void CreatureDecisions::MonsterAIForAnniversary(MapObject& monster, MapObject* outpost) {
    if (!(Carry(monster) || Fight(monster) || RestInOutpost(monster, outpost) || HarvestAtAnniversary(monster)))
        Stroll(monster);
}

void CreatureDecisions::ZombieAIForLevel(MapObject& item) {
    if (!IsIn(GameState::LevelModel, GameState::EventTemplate, GameState::TestChapter)) return;
    // The two values are weights, not percentages: 30 for attacking and 90 for polluting make an
    // attack in 30 of 120 draws.
    const bool attacks = RandomInt(0, item.AttackProbability() + item.PolluteProbability()) < item.AttackProbability();
    MapObject* target = attacks ? GetOneMapObjectToAttackForZombies() : GetOneMapObjectToPollute();
    // If the preferred action finds no target, the other one is tried; the result can still be
    // null.
    if (!target) target = attacks ? GetOneMapObjectToPollute() : GetOneMapObjectToAttackForZombies();
    item.SpecifiedTargetObject(target);
}

BehaviourOfObjects CreatureDecisions::CalculateBehaviour(const MapObject& item, const MapObject& targetObject) {
    using enum BehaviourOfObjects;
    const auto fightsBattles = [](const MapObject& o) {
        return o.IsMonster() || o.ObjectType() == MapObject::LEAGUE_BOSS;
    };
    const bool creature = item.IsMonster(), zombie = item.IsZombies();
    const MapObject& target = targetObject;

    // The first match wins, so the order of these tests matters. Fights come before work: a
    // creature attacks an object that its side can destroy, even if the object could also be
    // harvested.
    if (creature && item.CollectArticleMapObject()) return Transport;
    if (zombie && target.IsVegetation()) return Pollute;
    if (creature && target.DestructType() == DestructType::DestroyedByAlly) return NormalAttack;
    if (zombie && target.DestructType() == DestructType::DestroyedByEnemy) return NormalAttack;
    if (fightsBattles(item) && fightsBattles(target)) return PlunderAttack;
    // From here on there is work for creatures only, and it depends on the target's table data.
    if (!creature || !target.BasicData()) return None;
    if (target.BasicData()->canHarvest) return Collect;
    if (target.HousesSleepers()) return Sleep;
    return target.ObjectType() == MapObject::Foundation_ObjectType ? BehaviourOfObjects::Build : None;
}

// --- targets

MapObject* CreatureDecisions::GetOneMapObject_SomeTarget(std::span<MapObject* const> targetList) {
    return PickByChance(targetList, IsAvailable);
}
MapObject* CreatureDecisions::GetOneMapObjectToAttackForMonster() {
    return GetOneMapObject_SomeTarget(MapMgr::monsterAttackList());
}
MapObject* CreatureDecisions::GetOneMapObjectToAttackForZombies() {
    return GetOneMapObject_SomeTarget(MapMgr::enemyAttackList());
}
MapObject* CreatureDecisions::GetOneMapObjectToBuild() {
    return GetOneMapObject_SomeTarget(MapMgr::foundationList());
}
MapObject* CreatureDecisions::GetOneMapObjectToPollute() {
    return PickByChance(MapMgr::GetCuredTerrain(), IsUntaken);
}
MapObject* CreatureDecisions::GetOneMapObjectToCollect() {
    return PickByChance(MapMgr::monsterHaverstList(), [](const MapObject& o) { return IsUntaken(o) && IsRipe(o); });
}

MapObject* CreatureDecisions::GetOneMapObjectToCollect(Vec3 worldPos) {
    MapObject* nearest = nullptr;
    float shortest = std::numeric_limits<float>::max();
    for (MapObject* each : MapMgr::monsterHaverstList()) {
        if (!IsAvailable(*each) || !IsUntaken(*each)) continue;
        const float way = Distance(each->Object().Position(), worldPos);
        // Only a strictly shorter way replaces the choice, so the earlier object wins a tie. If
        // nothing passes the tests, the result is null.
        if (way < shortest) nearest = each, shortest = way;
    }
    return nearest;
}

MapObject* CreatureDecisions::GetOneMapObjectToSleep() {
    const auto& houses = MapMgr::sleepBuildingList();
    const auto guests = [](const MapObject* house) {
        // Counts creatures on their way as well as sleepers, so a house with two on their way and
        // none asleep loses to one with a single sleeper.
        return house->MoveToSleepList().size() + house->SleeperList().size();
    };
    // The test for an empty list is needed, because `min_element` would then return the end, which
    // must not be dereferenced.
    return houses.empty() ? nullptr : *std::ranges::min_element(houses, {}, guests);
}

bool CreatureDecisions::GetOneMapObjectCanCollect() {
    // True does not promise a target: the objects listed may be unripe or taken.
    return !MapMgr::monsterHaverstList().empty();
}

int CreatureDecisions::GetHaverstAndTransporstMonsterCount() {
    return static_cast<int>(std::ranges::count_if(MapMgr::activeMonsterList(), [](const MapObject* creature) {
        // A creature that harvests and carries at once counts as one.
        return IsHarvesting(*creature) || creature->CollectArticleMapObject();
    }));
}

bool CreatureDecisions::CanAudoCollect() {
    const auto needsCell = [](const MapObject* creature) {
        const StatusName state = creature->CurrentStatusName();
        return IsHarvesting(*creature) || state == StatusName::Transport ||
               (state == StatusName::Idle && creature->CollectArticleMapObject());
    };
    // Reckons with one empty cell for each creature that harvests or carries, and asks for one
    // more: three such creatures need at least four cells.
    return std::ranges::count_if(MapMgr::activeMonsterList(), needsCell) < MapMgr::GetEmptyPlotCount();
}

// Picks the candidate whose status comes first in `order`, which must not be empty. A status
// missing from `order` rules a creature out, because `find` then returns the end, which lies
// behind the starting value of `bestRank`. Among equals the last candidate wins. Null means that
// nobody can be spared.
MapObject* CreatureDecisions::EasiestToSpare(std::span<MapObject* const> candidates, std::span<const StatusName> order,
                                             const MapObject& target) {
    MapObject* chosen = nullptr;
    auto bestRank = order.end() - 1;
    for (MapObject* creature : candidates) {
        if (creature->IsPlayerOperate()) continue;
        const StatusName state = creature->CurrentStatusName();
        // A creature already on its way to this very target is taken at once, ahead of idle ones.
        if (state == StatusName::MoveToCollect && creature->TargetObject() == &target) return creature;
        // Skip creatures that are being merged, because they could not finish the work.
        if (creature->CurrentMergeState() == MergeState::MergeAnimation) continue;
        const auto rank = std::ranges::find(order, state);
        if (rank > bestRank) continue;
        chosen = creature;
        bestRank = rank;
    }
    return chosen;
}

MapObject* CreatureDecisions::GetOneMonsterForDoubleClick(const MapObject& targetObject) {
    using enum StatusName;
    static constexpr std::array kEasiestToSpare = {
        Idle,        WanderStatus, QuitHomeAnimation, Transport,         MoveToCollect,
        MoveToBuild, MoveToAttack, Collecting,        StatusName::Build, AttackRear};
    std::vector<MapObject*> rested;
    // Tired creatures are left out beforehand, so even an idle one is not chosen if it is tired.
    std::ranges::copy_if(MapMgr::activeMonsterList(), std::back_inserter(rested), std::not_fn(&MapObject::IsTired));
    MapObject* chosen = EasiestToSpare(rested, kEasiestToSpare, targetObject);
    if (chosen) {
        // Ends the creature's present activity, so that the caller can give it the new target.
        chosen->SwitchStatusToIdle();
    } else {
        Debug::Log("No creature is free to answer the double tap");
    }
    return chosen;
}

Vec3 CreatureDecisions::GetWanderPosition(Vec3 currentPos) {
    const Vec3 goal = SomewhereAround(currentPos, kStrollDistance);
    const CameraGestureMgr* camera = CameraGestureMgr::Instance();
    if (!camera) return goal.XY();
    const Vec3 leftUp = camera->ReturnLeftUpPos(), rightDown = camera->ReturnRightDownPos();
    // Keeps the goal within the camera's view: with a view from 0 to 10, an x of 12 becomes 10. A
    // creature outside the view is thus led back towards it. The lower bound of y comes from the
    // right-down corner, because y grows upwards.
    return {Clamp(goal.x, leftUp.x, rightDown.x), Clamp(goal.y, rightDown.y, leftUp.y)};
}
