#pragma once

#include "engine/base/event.h"

class LogicMapObject;
class MapObject;

/// The states of an attack: move into range, wind up, play the attack animation, fire a volley, recover, and repeat
/// until the target is dead.
class Attacker {
public:
    Event<void(MapObject&)> Event_AttackTargetDead;  ///< raised when the target has died; passes the attacker

    void MoveToAttackStatusEnter();
    void MoveToAttackStatusUpdate();
    void MoveToAttackStatusQuit() { LeaveTarget(); }
    void AttackFrontStatusEnter();
    void AttackFrontStatusUpdate();
    void AttackFrontStatusQuit() { LeaveTarget(); }
    /// This state lasts until the animation raises its event "shoot".
    void AttackAnimationStatusEnter();
    void AttackAnimationStatusQuit() { LeaveTarget(); }
    void ShootWaitStatusEnter();
    void ShootWaitStatusUpdate();
    void ShootWaitStatusQuit() { LeaveTarget(); }
    void AttackRearStatusEnter();
    void AttackRearStatusUpdate();
    void AttackRearStatusQuit() { LeaveTarget(); }

    void RandomAttackDistance();
    void MoveToAttack();  ///< moves towards the target for one frame
    void PlayAttackAnimation();
    void Attack();  ///< fires one bullet
    void AttackTargetDead();
    /// Shows an icon above the creature, and returns its duration in seconds. `tipIndex` is 0 for "alert" and 1 for
    /// "confused".
    float MountingMonsterTip(int tipIndex);

    // --- states in battles of `BattleSystem`, which moves the fighters itself
    void Frame_AttackingStatusEnter() { PlayAttackAnimation(); }
    void Frame_AttackingStatusUpdate() {}
    void Frame_AttackingStatusQuit() {}
    void Frame_AttackWaitStatusEnter();
    void Frame_AttackWaitStatusUpdate() {}
    void Frame_AttackWaitStatusQuit() {}
    void Frame_DelayStatusEnter() { Frame_AttackWaitStatusEnter(); }
    void Frame_DelayStatusUpdate() {}
    void Frame_DelayStatusQuit() {}
    /// Links this object to its counterpart in the battle's simulation. Call `ReleaseLogicMapObject` before the
    /// counterpart is destroyed.
    void BindLogicMapObject(::LogicMapObject& twin);
    void ReleaseLogicMapObject() { logicMapObject = nullptr; }
    ::LogicMapObject* GetLogicMapObject() const { return logicMapObject; }

private:
    void JoinTarget(bool isAttacker);
    void LeaveTarget();
    void FaceVictim();
    bool StopWhenRaidIsOver();

    /// The object that lists this one as an attacker. Differs from `targetObject` if the next target is already chosen.
    MapObject* victim = nullptr;
    float attackDistance = 0;  ///< distance at which this object attacks; chosen at random for each target
    ::LogicMapObject* logicMapObject = nullptr;
    float attackFrontTimer = 0, shootWaitTimer = 0, attackRearTimer = 0;
    int alreadySendBulletCount = 0;
};
