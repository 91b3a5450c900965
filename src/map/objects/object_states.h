#pragma once

#include <optional>
#include <string>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "map/objects/i_status.h"

class Skeleton;

/// What an object is doing, and its target. Only objects that have something to do are updated in each frame.
class ObjectStates {
public:
    void InitializeStatus();  ///< sets `Idle` without calling `IdleStatusEnter`
    /// Leaves the current state and enters the new one at once, even if both are the same.
    void SwitchStatus(StatusName name);
    void SwitchStatusToIdle();               ///< also puts down what the object carries
    void SetCurrentStatus(StatusName name);  ///< replaces the state without calling `StatusQuit` and `StatusEnter`
    /// Sets the state and the target of a saved object, without leaving the old state or entering the new one.
    void RestoreStatus(StatusName name, MapObject& target);
    void PutAway();  ///< ends what the object is doing
    /// Null until the object has been set up.
    const IStatus* CurrentStatus() const { return currentStatus ? &*currentStatus : nullptr; }
    StatusName CurrentStatusName() const { return currentStatus ? currentStatus->Name() : StatusName::Idle; }

    ItemStatus CurrentItemStatus() const { return currentItemStatus; }
    void SwitchItemStatus(ItemStatus status) { currentItemStatus = status; }

    MergeState CurrentMergeState() const { return currentMergeState; }
    void SetCurrentMergeState(MergeState state) { currentMergeState = state; }

    MapObject* TargetObject() const;
    MapObject& Target() const;  ///< throws if there is no target
    /// Sets the target and starts the action that fits it, for example a harvest.
    void SpecifiedTargetObject(MapObject* value);
    void SetTargetObject(MapObject* value) { SpecifiedTargetObject(value); }

    // --- selecting and dragging: this changes the state, unless the object attacks, dies or rests in a house
    bool IsSelected() const { return isSelected; }
    void SetIsSelected(bool selected);
    bool IsDraged() const { return isDraged; }
    void SetIsDraged(bool dragged);
    /// True while the player holds the creature or it follows the player's order.
    bool IsPlayerOperate() const { return isPlayerOperate; }
    /// True while the creature hurries to its target, for example after a double tap.
    bool IsDoubleClick() const { return isDoubleClick; }
    void SetDoubleClickTag(bool isSentByDoubleClick) { isDoubleClick = isSentByDoubleClick; }
    /// Sends the object to a target because the player wants it.
    void ObeyPlayer(MapObject& target, bool hurries);

    /// Pauses the object's timers; with `stopAll` also its state and all harvests on the board.
    void MapObejctTimeout(bool stopAll);
    void MapObejctTimeRecovery(bool restoreAll);

    // --- walking to the target
    float CalculateDistance() const;
    void Move();
    void UpdateFaceDirection(Vec3 targetPos);

    // --- events of the skeleton
    void AnimationStateListenSpinEvent();  ///< call this after changing `skeletonAnimation`
    void AnimationStateCancelSpinEvent();
    void HandleAnimationStateEvent(const std::string& event);

    /// Updates the object for one frame.
    void Update(float seconds);
    /// Call this when the object needs updates in every frame. State changes call it automatically. The updates end
    /// when nothing is left to do.
    void JoinSteps();

    // --- called by `IStatus` when a state begins, updates or ends
    void IdleStatusEnter();
    void IdleStatusUpdate();
    void IdleStatusQuit() {}
    void SelectStatusEnter();
    void SelectStatusQuit();
    void DragStatusEnter();
    void DragStatusEnd();
    void TransportStatusUpdate();
    void WanderStatusUpdate();
    void ResetIdleTimer();
    float IdleTimer() const { return idleTimer; }  ///< seconds since the creature last decided what to do
    /// Call this in each frame while the object is idle. Returns true every few seconds, when it may decide what to do.
    bool IsTimeToThink();

private:
    friend class ObjectSteps;
    bool HasWork() const;
    void FollowHand(bool held, StatusName state);
    void MonsterAutonomousBehaviour();

    std::optional<IStatus> currentStatus;
    Ref<MapObject> targetObject;
    ItemStatus currentItemStatus = ItemStatus::None;
    MergeState currentMergeState = MergeState::CanMerge;
    bool isSelected = false, isDraged = false, isDoubleClick = false, isPlayerOperate = false;
    bool isTimeStill = false;  ///< true while the object's timers and state are paused
    float idleTimer = 0, idleMoment = 0;
    Ref<Skeleton> heardSkeleton;
    Subscription skeletonEvents{};
    bool isStepped = false;
};
