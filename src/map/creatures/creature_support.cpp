/*
 * Moves walkers, places pooled widgets and answers the questions that decide whether a creature
 * may harvest, merge or be used up. The creature tests build on each other: IsFreeToMerge narrows
 * IsAtHand, and IsSpare rules out what IsInTeam finds. CallAway frees the chosen creatures from
 * what they are doing.
 */
#include "map/creatures/creature_support.h"

#include <stdexcept>

#include "config/rows/map_rows.h"
#include "core/player/unanswered/own_deed.h"
#include "engine/base/debug.h"
#include "engine/base/ordered_map.h"
#include "engine/base/random.h"
#include "engine/scene/frame.h"
#include "map/board/map_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/objects/map_object.h"
#include "ui/windows/ui_mgr.h"

void StepTowards(MapObject& walker, Vec3 goal, float speed) {
    SceneObject& node = walker.Object();
    const Vec2 here = node.Position().XY(), way = goal.XY() - here;
    const float left = Length(way), step = speed * FrameClock::Seconds();
    // A step that reaches the goal lands exactly on it, which also keeps a remaining distance of 0
    // out of the division. With 5 left and a step of 2, the walker covers 2/5 of the way.
    node.SetPosition(step >= left ? goal.XY() : here + way * (step / left));
    node.SetLocalZ(0);
    walker.UpdateFaceDirection(goal);
}

Vec3 SomewhereAround(Vec3 center, float distance) {
    const Vec2 drawn = RandomInDisc();
    const float length = Length(drawn);
    // A draw of (0.3, 0.4) with distance 2 gives the direction (0.6, 0.8) times 2.5. A draw at the
    // very centre has no direction, so it goes along x.
    return center + Vec3((length > 0 ? drawn / length : Vec2{1, 0}) * (length + distance));
}

void PlaceWidget(SceneObject& widget, SceneObject* parent, Vec3 position) {
    widget.SetParent(parent, Keep::Local);
    widget.SetLocalScale({1, 1, 1});
    widget.SetPosition(position);
}

void LogInconsistency(const std::string& what) {
    Debug::LogException(std::make_exception_ptr(std::logic_error(what)));
}

void OfferToSkipTime(MapObject& building) {
    UIMgr::ShowUI("SkipTimeUI", Ref(&building));
}

void SendAllToIdle(std::vector<MapObject*>& list) {
    SendAllAway(list, [](MapObject& each) { each.SwitchStatus(StatusName::Idle); });
}

bool HasRoomAtHome() {
    // With 2 harvests running, 4 empty plots are enough (3 < 4), but 3 are not.
    return !MapMgr::monsterHaverstList().empty() &&
           MapMgr::GetHaverstAndTransporstMonsterCount() + 1 < MapMgr::GetEmptyPlotCount();
}

bool HasRoomAway() {
    return !MapMgr::monsterHaverstList().empty() && MapMgr::GetEmptyPlotCount() > MapMgr::Haverst_Limit;
}

bool IsAtHand(const MapObject& creature) {
    return !creature.IsInAnniversary() && creature.CurrentMergeState() != MergeState::MergeAnimation;
}

bool IsFreeToMerge(const MapObject& creature) {
    return creature.BasicData()->canMerge && IsAtHand(creature);
}

bool IsInTeam(const MapObject& creature) {
    using enum BiologicalState;
    const PlunderLineUpData* record = MonsterMgr::GetMonsterLineUp(creature.MonsterOnlyId());
    // A creature without a line-up record is in no team.
    return record &&
           (record->HasState(PlunderAttack) || record->HasState(PlunderDefend) || record->HasState(LeagueBossAttack));
}

bool IsSpare(const MapObject& creature) {
    return creature.MonsterName().empty() && !IsInTeam(creature);
}

void CallAway(const std::vector<MapObject*>& creatures) {
    // Treat the following changes as made by the player, so that they are saved.
    OwnDeed::TakeHold();
    OrderedMap<MapObject*, std::vector<MapObject*>> sleepersByHouse;
    for (MapObject* creature : creatures) {
        if (creature->CurrentStatusName() == StatusName::Sleeping && creature->TargetObject()) {
            sleepersByHouse[creature->TargetObject()].push_back(creature);
        } else {
            creature->SwitchStatusToIdle();
        }
    }
    // Each house gets one call with all its sleepers, after the loop has read every creature's
    // status and house. A sleeper without a house was switched to idle above.
    for (const auto& [house, sleepers] : sleepersByHouse) house->RemoveSleeperForMerge(sleepers);
}
