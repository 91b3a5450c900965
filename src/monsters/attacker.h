#pragma once

#include "engine/base/event.h"

class LogicMapObject;
class MapObject;

/// The attack cycle: walk into range, wind up, swing, fire a volley, catch breath, and again until the target is dead.
/// In every phase the attacker is listed at its target.
class Attacker {
public:
    Event<void(MapObject&)> Event_AttackTargetDead;  ///< with the attacker

    void MoveToAttackStatusEnter();
    void MoveToAttackStatusUpdate();
    void MoveToAttackStatusQuit() { LeaveTarget(); }
    void AttackFrontStatusEnter();
    void AttackFrontStatusUpdate();
    void AttackFrontStatusQuit() { LeaveTarget(); }
    /// Lasts until the figure's event "shoot".
    void AttackAnimationStatusEnter();
    void AttackAnimationStatusQuit() { LeaveTarget(); }
    void ShootWaitStatusEnter();
    void ShootWaitStatusUpdate();
    void ShootWaitStatusQuit() { LeaveTarget(); }
    void AttackRearStatusEnter();
    void AttackRearStatusUpdate();
    void AttackRearStatusQuit() { LeaveTarget(); }

    void RandomAttackDistance();
    void MoveToAttack();  ///< one frame of the way
    void PlayAttackAnimation();
    void Attack();  ///< fires one bullet
    void AttackTargetDead();
    /// Shows it alert (0) or confused, and gives the seconds for which it does.
    float MountingMonsterTip(int tipIndex);

    // --- in the frame-stepped battle, which moves its fighters itself
    void Frame_AttackingStatusEnter() { PlayAttackAnimation(); }
    void Frame_AttackingStatusUpdate() {}
    void Frame_AttackingStatusQuit() {}
    void Frame_AttackWaitStatusEnter();
    void Frame_AttackWaitStatusUpdate() {}
    void Frame_AttackWaitStatusQuit() {}
    void Frame_DelayStatusEnter() { Frame_AttackWaitStatusEnter(); }
    void Frame_DelayStatusUpdate() {}
    void Frame_DelayStatusQuit() {}
    /// The twin belongs to the battle, which releases it before it ends.
    void BindLogicMapObject(::LogicMapObject& twin);
    void ReleaseLogicMapObject() { logicMapObject = nullptr; }
    ::LogicMapObject* GetLogicMapObject() const { return logicMapObject; }
    void SetLogicMapObject(::LogicMapObject* twin) { logicMapObject = twin; }

    float attackDistance = 0;  ///< drawn for each target

private:
    void JoinTarget(bool isAttacker);
    void LeaveTarget();
    void FaceVictim();
    bool StopWhenRaidIsOver();

    MapObject* victim = nullptr;  ///< where it is listed; its target may have been replaced already
    ::LogicMapObject* logicMapObject = nullptr;
    float attackFrontTimer = 0, shootWaitTimer = 0, attackRearTimer = 0;
    int alreadySendBulletCount = 0;
};
