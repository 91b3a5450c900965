#pragma once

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

/// What creatures or enemies do to an object, or are about to do. Creatures that choose a harvest by themselves take
/// only objects with `None`.
enum class ItemStatus : int {
    None,
    CollectTarget,
    BeCollecting,
    CollectMonsterFull,
    AttackTarget,
    BeAttacking,
    PolluteTarget,
    BePollute,
    BuildTarget,
    BeBuilding,
    SleepTarget,
    SleepBuildingWorking,
};

/// Whether an object may merge, or what keeps it from merging.
enum class MergeState : int { CanMerge, MergeAnimation, EnterHomeAnimation, QuitHomeAnimation };

/// What a creature will do to its target.
enum class BehaviourOfObjects : int { None, NormalAttack, PlunderAttack, Pollute, Collect, Build, Sleep, Transport };

/// Flags for an object's abilities: taps, harvests, spawning and a limited life. They are saved and sent to the server.
enum class MapObjectSignStateEnum : int { None = 1, Click = 2, Collect = 4, Derivative = 8, Survival = 16 };

/// How an object came into being.
enum class MapObejctSourcesType : int { None, NewGeneration, ShopBuy };

/// What the tip over an object shows.
enum class SenceTipEnum : int { Text, Icon, TextAndIcon, ClickConfirmButton, DoubleClick };

enum class IdleAnimType : int { play, pause, stop };
