/*
 * Shows a possible merge before it happens: the group leans towards the target and objects in the
 * way slide aside. One global `preview` holds the state. `Hold` comes first, then `LeanTowards`
 * and `SlideAside`; `LeaveCell` undoes the movement but keeps the group, `Release` gives up the
 * group too, and `HandOver` drops it without resetting the status of its members. Members on cells
 * are moved step by step by a clock, floating ones by tweens.
 */
#include "map/merge/merge_preview.h"

#include <cmath>
#include <vector>

#include "engine/scene/frame.h"
#include "map/board/map_mgr.h"
#include "map/merge/merge_mgr.h"
#include "map/objects/map_object.h"
#include "ui/animations/anim_mgr.h"

namespace {

struct Member {
    // Check `use` before touching `object`, which may have left the board.
    MapObject* object;
    UseRef use;
    Vec3 floatingPos;  ///< the position of a floating member before the preview

    /// True if the object still exists and is not merging.
    bool IsFree() const { return use && object->CurrentMergeState() != MergeState::MergeAnimation; }
};

/// A member on its way back to its place after leaning.
struct Settling {
    Member member;
    Vec3 target;
    // `amount` is the lean at the moment of stopping, `age` the seconds since then.
    float amount = 0, age = 0;
};

struct Preview {
    MapObject* holder = nullptr;
    std::vector<Member> held, aside;
    std::vector<Settling> settling;
    bool isLeaning = false;
    Vec3 target;
    float age = 0;
    Tween clock;
};
constinit Preview preview;

Vec3 RestOf(const MapObject& object) {
    Vec3 rest = MapMgr::GetWorldPosByPoint(object.StaticPos());
    rest.z = object.Object().LocalPosition().z;
    return rest;
}

/// Returns how far the group leans now. The value swings between 0 and 1.
float LeanAmount() {
    // The phase runs from 0 to 2, and its second half is mirrored. At an age of 0.75 s it is 1.5,
    // so the ease gets 0.5 on the way back.
    const float phase = std::fmod(preview.age / MergeMgr::IN_SITU_MOVE_TIME, 2.0f);
    return EaseAt(MergeMgr::MOVE_EASE, phase <= 1 ? phase : 2 - phase);
}

bool MovesByItself(const MapObject& object) {
    return object.IsDraged() || IsTweening(object.Object());
}

void Straighten(const Member& member) {
    if (!member.use) return;
    MapObject& object = *member.object;
    object.Object().SetLocalScale({1, 1, 1});
    if (!MovesByItself(object)) object.Object().SetLocalPosition(RestOf(object));
}

/// Moves the object towards `target` and enlarges it, both in proportion to `amount`.
void Lean(const Member& member, Vec3 target, float amount) {
    if (!member.use) return;
    MapObject& object = *member.object;
    SceneObject& node = object.Object();
    // This adds to the current scale, so the object must be straightened first in each step. A
    // full lean adds 0.2.
    const float scale = node.LocalScale().x + (MergeMgr::SCALE_RATE - 1) * amount;
    node.SetLocalScale({scale, scale, scale});
    const Vec2 way = (target - RestOf(object)).XY();
    // A member at the target has no direction, and its length of zero must not reach the division
    // below. Dragged or tweened objects only get the scale.
    if (MovesByItself(object) || Length(way) < 0.01f) return;
    node.SetLocalPosition(node.LocalPosition() + Vec3(way * (MergeMgr::MOVE_RATE * amount / Length(way))));
}

/// Returns true if the object is back at its place, and then also resumes its idle animation.
bool HasSettled(const Settling& each) {
    if (each.age < MergeMgr::BACK_ORIPOS_TIME) return false;
    MapObject& object = *each.member.object;
    const bool isPaused = each.member.use && object.EnityIdleAnimation() == IdleAnimType::pause;
    // An object held again by a new preview has the merge status and must stay paused.
    if (isPaused && object.CurrentStatusName() != StatusName::MergeAnimationStatus) object.EntityIdleAnimationEnd();
    return true;
}

void StepLeaning() {
    const float seconds = FrameClock::Seconds();
    const bool leansOnCells = preview.isLeaning && !preview.holder->IsFloatingObject();
    const auto leaning = leansOnCells ? std::span<const Member>(preview.held) : std::span<const Member>();
    // Straighten both lists before any lean is applied. An object can be in both when a new lean
    // starts during its return, and its two leans then add up instead of erasing each other.
    for (Settling& each : preview.settling) each.age += seconds, Straighten(each.member);
    for (const Member& member : leaning) Straighten(member);

    std::erase_if(preview.settling, HasSettled);
    for (const Settling& each : preview.settling) {
        // After 0.1 of 0.2 seconds the ease is 0.75, so a quarter of the original lean is left.
        Lean(each.member, each.target,
             each.amount * (1 - EaseAt(Ease::OutQuad, each.age / MergeMgr::BACK_ORIPOS_TIME)));
    }
    preview.age += seconds;
    const float amount = LeanAmount();
    for (const Member& member : leaning) Lean(member, preview.target, amount);
    // The clock ends itself once nothing leans and nothing returns.
    if (leaning.empty() && preview.settling.empty()) preview.clock.Kill();
}

void StopLeaning() {
    if (!std::exchange(preview.isLeaning, false)) return;
    // Read the lean now: the next `LeanTowards` restarts `age`.
    const float amount = LeanAmount();
    const bool floats = preview.holder->IsFloatingObject();
    for (const Member& member : preview.held) {
        if (!floats) {
            // The clock keeps running and brings these back, while the floating members below jump
            // to their saved position.
            preview.settling.push_back({member, preview.target, amount});
        } else if (member.IsFree()) {
            member.object->EntityIdleAnimationEnd();
            KillTweens(member.object->Object());
            AnimMgr::ResetScale(member.object->Object(), {1, 1, 1}, MergeMgr::BACK_ORIPOS_TIME);
            member.object->Object().SetPosition(member.floatingPos);
        }
    }
}

/// True if the preview already holds these objects. Comparing the count and the status is enough: of all objects that
/// can merge, only members of this preview have the status `MergeAnimationStatus`.
bool AreWaitingAlready(std::span<MapObject* const> others) {
    return others.size() == preview.held.size() && std::ranges::all_of(others, [](const MapObject* object) {
               return object->CurrentStatusName() == StatusName::MergeAnimationStatus;
           });
}

void Forget() {
    preview.holder = nullptr;
    preview.held.clear();
    preview.aside.clear();
}

}  // namespace

MapObject* MergePreview::Holder() {
    return preview.holder;
}

void MergePreview::Hold(MapObject& holder, std::span<MapObject* const> others) {
    const bool floats = holder.IsFloatingObject();
    // Holding the same group again changes nothing, so its lean goes on without a restart.
    // Floating groups are always rebuilt.
    if (!floats && preview.holder == &holder && AreWaitingAlready(others)) return;
    Release();
    preview.holder = &holder;
    const bool stopsWork = !floats || holder.IsMonster();
    // Skip this for a creature in the player's hand: it would become idle, look for work and walk off.
    if (stopsWork && !(floats && holder.IsDraged())) holder.ReadyMergeClearAssociation();
    for (MapObject* object : others) {
        preview.held.push_back({object, &object->Object(), floats ? object->Object().Position() : Vec3()});
        if (!stopsWork) continue;
        object->ReadyMergeClearAssociation();
        object->SwitchStatus(StatusName::MergeAnimationStatus);
    }
}

void MergePreview::LeanTowards(Vec3 target) {
    if (!preview.holder) return;
    preview.isLeaning = true;
    preview.target = target;
    preview.age = 0;
    const bool floats = preview.holder->IsFloatingObject();
    // For monsters this is 0.4 - 0.3 = 0.1, for other objects 0.4.
    const float range = MergeMgr::MOVE_RATE - (preview.holder->IsMonster() ? MergeMgr::MOVE_OFFSET : 0);
    for (const Member& member : preview.held) {
        SceneObject& node = member.object->Object();
        if (member.object->EnityIdleAnimation() != IdleAnimType::pause) member.object->EntityIdleAnimationPause();
        KillTweens(node);
        if (!floats) continue;
        node.SetLocalScale({1, 1, 1});
        AnimMgr::InSituMovement(node, target, range, MergeMgr::IN_SITU_MOVE_TIME, MergeMgr::MOVE_EASE);
    }
    // A clock still busy with returning members is reused; a second one would advance `age` twice
    // per frame.
    if (floats || preview.clock) return;
    // The tweened value is ignored: the endless tween only serves to call `StepLeaning` again and
    // again.
    preview.clock = TweenValue(0.0f, 1.0f, 1, [](float) { StepLeaning(); }).SetLoops(-1);
}

void MergePreview::SlideAside(std::span<MapObject* const> objects) {
    for (MapObject* object : objects) {
        preview.aside.push_back({object, &object->Object(), {}});
        KillTweens(object->Object());
        AnimMgr::ResetPos(object->Object(), RestOf(*object) - Vec3(MergeMgr::MOVE_OFFSET, 0, 0),
                          MergeMgr::BACK_ORIPOS_TIME);
    }
}

void MergePreview::LeaveCell() {
    StopLeaning();
    for (const Member& member : preview.aside) {
        if (!member.IsFree()) continue;
        KillTweens(member.object->Object());
        AnimMgr::ResetPos(member.object->Object(), RestOf(*member.object), MergeMgr::BACK_ORIPOS_TIME);
    }
    preview.aside.clear();
}

void MergePreview::Release() {
    if (!preview.holder) return;
    LeaveCell();
    for (const Member& member : preview.held) {
        // Members that have begun to merge in the meantime are skipped, so that their state stays
        // with the merge.
        if (member.IsFree() && member.object->CurrentStatusName() == StatusName::MergeAnimationStatus) {
            member.object->SwitchStatus(StatusName::Idle);
        }
    }
    Forget();
}

void MergePreview::HandOver() {
    if (!preview.holder) return;
    // The members keep their status, and the objects pushed aside are not sent back. `settling` is
    // not cleared either, so the clock can finish those returns.
    StopLeaning();
    Forget();
}
