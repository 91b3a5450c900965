#pragma once

#include <optional>
#include <string>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "map/objects/i_status.h"

class Skeleton;

/// What an object is doing, and whom it is doing it to. Only objects that have something to do take part in a frame.
class ObjectStates {
public:
    void InitializeStatus();  ///< idle, without entering the state
    /// Leaves the present state and enters the new one at once, also when both are the same.
    void SwitchStatus(StatusName name);
    void SwitchStatusToIdle();               ///< puts down what it carries
    void SetCurrentStatus(StatusName name);  ///< neither leaves nor enters a state
    /// Null until the object is first active.
    const IStatus* CurrentStatus() const { return currentStatus ? &*currentStatus : nullptr; }
    StatusName CurrentStatusName() const { return currentStatus ? currentStatus->Name() : StatusName::Idle; }

    ItemStatus CurrentItemStatus() const { return currentItemStatus; }
    void SwitchItemStatus(ItemStatus status) { currentItemStatus = status; }

    MergeState CurrentMergeState() const { return currentMergeState; }
    void SetCurrentMergeState(MergeState state) { currentMergeState = state; }

    MapObject* TargetObject() const;
    /// Sets out to do to it whatever fits.
    void SpecifiedTargetObject(MapObject* value);
    void SetTargetObject(MapObject* value) { SpecifiedTargetObject(value); }

    // --- the player's hand; an object that attacks, dies or passes a door keeps its state
    bool IsSelected() const { return isSelected; }
    void SetIsSelected(bool selected);
    bool IsDraged() const { return isDraged; }
    void SetIsDraged(bool dragged);
    bool IsPlayerOperate() const { return isPlayerOperate; }
    bool HousesSleepers() const;  ///< creatures rest in it: a house, or an outpost

    /// Holds its timers, and on request its state, too.
    void MapObejctTimeout(bool stopAll);
    void MapObejctTimeRecovery(bool restoreAll);

    // --- walking to the target
    float CalculateDistance() const;
    void Move();
    void UpdateFaceDirection(Vec3 targetPos);

    // --- events of its skeleton
    void AnimationStateListenSpinEvent();  ///< to the one that it shows now, in place of an earlier one
    void AnimationStateCancelSpinEvent();
    void HandleAnimationStateEvent(const std::string& event);

    /// One frame of its life.
    void Update(float seconds);
    /// For whoever gives it work of each frame other than through its state. It leaves again when there is none.
    void JoinSteps();

    // --- the states that it runs itself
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

    Ref<MapObject> targetObject;
    ItemStatus currentItemStatus = ItemStatus::None;
    MergeState currentMergeState = MergeState::CanMerge;
    bool isSelected = false, isDraged = false;
    bool isDoubleClick = false;    ///< a double tap sent it off, so it hurries
    bool isTimeStill = false;      ///< neither its timers nor its state go on
    bool isPlayerOperate = false;  ///< a creature under the player's hand
    float idleTimer = 0, idleMoment = 0;

private:
    friend class ObjectSteps;
    bool HasWork() const;
    void FollowHand(bool held, StatusName state);
    void MonsterAutonomousBehaviour();
    bool IsTimeToThink();

    std::optional<IStatus> currentStatus;
    Ref<Skeleton> heardSkeleton;
    Subscription skeletonEvents{};
    bool isStepped = false;
};
