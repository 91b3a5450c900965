/*
 * Locks the objects of a merge, plays the movement that brings the group together and decides at
 * its end whether the merge still happens. `Start` records the objects in a reusable run and ties
 * two callbacks to the motion: one for its arrival, one for its end. On arrival the group and the
 * room on the board are checked again, and either `finish` takes over or the objects are released.
 * A motion killed before arrival also releases them.
 */
#include "map/merge/merge_gathering.h"

#include <algorithm>
#include <deque>

#include "map/board/map_mgr.h"
#include "map/merge/merge_mgr.h"
#include "map/merge/merge_pass.h"
#include "map/objects/map_object.h"
#include "map/saves/unfinished.h"
#include "ui/animations/anim_mgr.h"

namespace {
/// Returns the object, or null if it has left the board or joined another merge.
MapObject* StillInTheWay(const UseRef& use) {
    MapObject* object = use ? use->Get<MapObject>() : nullptr;
    return object && object->CurrentMergeState() != MergeState::MergeAnimation ? object : nullptr;
}
}  // namespace

// A run is reusable once its motion is over and `End` has reset `hasArrived`. The callbacks of
// running motions hold pointers to their runs, so the container must not move them: a deque keeps
// its elements in place when it grows at the end.
MergeGathering& MergeGathering::Unused() {
    static auto* all = new std::deque<MergeGathering>;
    const auto found = std::ranges::find_if(*all, [](const auto& each) { return !each.motion && !each.hasArrived; });
    return found == all->end() ? all->emplace_back() : *found;
}

Sequence MergeGathering::Start(MapObject& merging, Objects group, Objects pushed, Vec3 place, Point cell,
                               Finish finish) {
    MergeGathering& run = Unused();
    run.merging = &merging;
    run.group.assign(group.begin(), group.end());
    run.place = place;
    run.cell = cell;
    run.finish = finish;
    run.groupUses.clear();
    run.pushedUses.clear();
    for (MapObject* member : group) {
        run.groupUses.emplace_back(&member->Object());
        // Stop earlier movements: they would make the member selectable again when they end.
        KillTweens(member->Object());
        member->SetIsCanBeSelected(false);
        member->SetCurrentMergeState(MergeState::MergeAnimation);
    }
    for (MapObject* other : pushed) {
        run.pushedUses.emplace_back(&other->Object());
        other->SetIsCanBeSelected(false);
        other->BeingSqueezeAwayClearAssociation();
    }
    run.motion = AnimMgr::PlayMergeAnimation(place, group, MergeMgr::MERGE_MOVE_TIME, [run = &run] { run->Arrive(); });
    run.motion.OnKill([run = &run] { run->End(); });
    Unfinished::Add(run.motion);
    return run.motion;
}

void MergeGathering::Arrive() {
    // Set this first: `End` then knows that the objects have been dealt with and does not release
    // them a second time.
    hasArrived = true;
    pushed.clear();
    for (const UseRef& use : pushedUses) {
        if (MapObject* other = StillInTheWay(use)) pushed.push_back(other);
    }
    // Every group member must still exist, while pushed objects that are gone have simply been
    // left out above.
    const bool isWhole = std::ranges::all_of(groupUses, [](const UseRef& use) { return static_cast<bool>(use); });
    if (!isWhole || !MergePass::HasRoom(group, pushed, cell)) return ReleaseAll();
    finish(*this);
}

void MergeGathering::End() {
    if (!std::exchange(hasArrived, false)) ReleaseAll();
}

void MergeGathering::ReleaseAll() {
    if (group.front()->IsMonster()) MapMgr::isMergeDrage = false;
    if (MapMgr::isMapClearing) return;
    for (const UseRef& use : pushedUses) {
        if (MapObject* other = StillInTheWay(use)) Release(*other);
    }
    for (std::size_t i = 0; i < group.size(); ++i) {
        if (groupUses[i]) Release(*group[i]);
    }
}

void MergeGathering::Release(MapObject& object) {
    SceneObject& node = object.Object();
    KillTweens(node);
    object.SetIsCanBeSelected(true);
    object.SetCurrentMergeState(MergeState::CanMerge);
    object.SwitchStatus(StatusName::Idle);
    object.EntityIdleAnimationEnd();
    if (object.IsFloatingObject()) {
        AnimMgr::ResetScale(node, {1, 1, 1}, MergeMgr::BACK_ORIPOS_TIME);
    } else {
        // The object is put in its final position at once, so the old position must be read first
        // as the start of the animation.
        const Vec3 from = node.Position();
        MapMgr::SetMapObjectToNormolPostion(object, object.StaticPos());
        AnimMgr::PlayMoveAnimation(object, from, node.Position(), MergeMgr::BACK_ORIPOS_TIME);
    }
}
