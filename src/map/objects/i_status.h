#pragma once

class MapObject;

/// What a board object is doing.
enum class StatusName : int {
    Idle,
    MoveToAttack,
    AttackFront,
    AttackAnimation,
    ShootWait,
    AttackRear,
    MoveToPollute,
    Polluting,
    MoveToCollect,
    Collecting,
    Select,
    Drag,
    MoveToBuild,
    Build,
    MoveToSleep,
    EnterHomeAnimation,
    Sleeping,
    QuitHomeAnimation,
    WanderStatus,
    Transport,
    MergeAnimationStatus,
    FreezeStatus,
    DeadAnimationStatus,
    DeadStatus,
    Frame_AttackingStatus,
    Frame_AttackWaitStatus,
    Frame_DelayStatus,
};

/// One state of a board object, which has an object for each.
class IStatus {
public:
    virtual ~IStatus() = default;
    virtual StatusName Name() const = 0;
    virtual MapObject& Owner() const = 0;
    virtual void StatusEnter() = 0;
    virtual void StatusUpdate() = 0;
    virtual void StatusQuit() = 0;
};
