/*
 * Runs the attack of a board creature as a cycle of statuses. It moves into range, winds up, plays
 * the animation, fires a volley and recovers, then returns to moving, where the distance is
 * checked again. The enter methods of these statuses list the creature at its target through
 * JoinTarget, and the quit methods take it off through LeaveTarget, so the two must stay paired.
 * Timers and the bullet count restart on entering the status that uses them.
 */
#include "map/creatures/attacker.h"

#include "assets/sound/sound_mgr.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/frame.h"
#include "map/battle/battle.h"
#include "map/battle/bullet_mgr.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/creatures/creature_support.h"
#include "map/objects/map_object.h"
#include "map/objects/widgets/monster_tip.h"
#include "ui/pools/component_pool.h"

void Attacker::JoinTarget(bool isAttacker) {
    // The target is remembered because the creature may have chosen another one by the time it
    // leaves. LeaveTarget must sign off at the object that was joined here.
    victim = &Self(this).Target();
    victim->IncreaseAttacker(Self(this), isAttacker);
}

void Attacker::LeaveTarget() {
    if (victim) std::exchange(victim, nullptr)->RemoveAttacker(Self(this));
}

void Attacker::FaceVictim() {
    // Needs a joined target, so call it after JoinTarget and before any change of status that
    // leads to LeaveTarget.
    Self(this).UpdateFaceDirection(victim->Object().Position());
}

// When this returns true the status has already changed, so the caller must return without
// touching the old one.
bool Attacker::StopWhenRaidIsOver() {
    if (!MapKind::Current().IsBattlefield() || Battle::Current()) return false;
    Self(this).SwitchStatus(StatusName::Idle);
    return true;
}

void Attacker::AttackTargetDead() {
    // The creature becomes idle before the event is raised, so a status that a listener sets is
    // not overwritten.
    Self(this).SwitchStatus(StatusName::Idle);
    Event_AttackTargetDead(Self(this));
}

// --- moving into range

void Attacker::RandomAttackDistance() {
    const auto [nearest, farthest] = Self(this).AttackDistanceLimit();
    attackDistance = RandomFloat(nearest, farthest);
    // In a raid, up to ten creatures fight at the same place, so they need more room.
    constexpr float kMoreInRaid = 2;
    // With limits of 1 and 3, creatures in a raid stop at a distance between 3 and 5.
    if (MapKind::Current().IsBattlefield()) attackDistance += kMoreInRaid;
}

void Attacker::MoveToAttackStatusEnter() {
    JoinTarget(false);
}

void Attacker::MoveToAttackStatusUpdate() {
    MapObject& self = Self(this);
    // Fighters for whom Battle::WarOf finds a war do not walk here; they go straight to the
    // wind-up.
    if (self.CalculateDistance() > attackDistance && !Battle::WarOf(self)) return MoveToAttack();
    self.SwitchStatus(StatusName::AttackFront);
}

void Attacker::MoveToAttack() {
    MapObject& self = Self(this);
    float factor = 1;
    if (!MapKind::Current().IsBattlefield() && self.IsMonster()) {
        factor = self.IsDoubleClick() ? MapObject::DOUBLE_CLICLK_SPEED : MapObject::Attack_Move_Speed;
    }
    StepTowards(self, self.Target().Object().Position(), self.MoveSpeed() * factor);
    if (self.entityNode) self.MoveSights(self.entityNode->Position().XY());
}

// --- wind-up

void Attacker::AttackFrontStatusEnter() {
    attackFrontTimer = 0;
    JoinTarget(true);
}

void Attacker::AttackFrontStatusUpdate() {
    attackFrontTimer += FrameClock::Seconds();
    FaceVictim();
    if (StopWhenRaidIsOver()) return;
    if (attackFrontTimer >= Self(this).FrontTime()) Self(this).SwitchStatus(StatusName::AttackAnimation);
}

void Attacker::AttackAnimationStatusEnter() {
    JoinTarget(true);
    FaceVictim();
    PlayAttackAnimation();
}

void Attacker::PlayAttackAnimation() {
    MapObject& self = Self(this);
    if (!self.skeletonAnimation) return Debug::LogErrorFormat("Object {0} has no figure to attack with", self.Id());
    self.skeletonAnimation->Play(0, MapObject::ANI_NAME_ATTACK, false);
    self.PauseFloating();
}

// --- the volley

void Attacker::ShootWaitStatusEnter() {
    shootWaitTimer = 0;
    alreadySendBulletCount = 0;
    JoinTarget(true);
}

void Attacker::ShootWaitStatusUpdate() {
    MapObject& self = Self(this);
    shootWaitTimer += FrameClock::Seconds();
    if (StopWhenRaidIsOver()) return;

    if (shootWaitTimer < self.SkeletonShootTime()) {
        // Bullet number n, counted from zero, is due after n intervals, and one frame fires at
        // most one. With an interval of 0.1, a shoot time of 0.25 and frames of 0.1 seconds, shots
        // fall at 0.1 and 0.2, and at 0.3 the volley is over. If three bullets are due in a battle
        // that counts damage, the loop below fires the third.
        if (shootWaitTimer >= self.BulletInterval() * static_cast<float>(alreadySendBulletCount)) Attack();
        return;
    }
    // Fire the bullets that a slow frame has skipped, because the player's score is the damage to the boss.
    if (const Battle* battle = Battle::Current(); battle && battle->CountsDamage()) {
        while (alreadySendBulletCount < self.BulletCount()) Attack();
    }
    self.SwitchStatus(StatusName::AttackRear);
}

void Attacker::Attack() {
    MapObject& self = Self(this);
    // Counted before the row is looked up, so that a bullet without a row cannot keep the catch-up
    // loop in ShootWaitStatusUpdate running forever.
    ++alreadySendBulletCount;
    const auto row = TableDataMgr::GetSingleBulletInfoData(self.BulletID());
    if (!row)
        return Debug::LogErrorFormat("Object {0} shoots bullet {1}, which has no row", self.Id(), self.BulletID());
    SoundMgr::PlayAttack(row->sound);
    BulletBase& bullet = BulletMgr::GetOneBullet(*row);
    bullet.SetBulletData(BulletData(self, self.Target(), row));
    bullet.SetBulletOrder("UI", Battle::WarOf(self) ? 60 : 2);
}

// --- recovery

void Attacker::AttackRearStatusEnter() {
    attackRearTimer = 0;
    JoinTarget(true);
    Self(this).PlayIdleAnimation();
}

void Attacker::AttackRearStatusUpdate() {
    MapObject& self = Self(this);
    attackRearTimer += FrameClock::Seconds();
    FaceVictim();
    // Checked before the player's input, so in the frame in which the recovery ends the attack
    // goes on even if the creature is selected.
    if (attackRearTimer >= self.RearTime()) return self.SwitchStatus(StatusName::MoveToAttack);
    if (MapKind::Current().IsBattlefield()) return;
    if (self.IsSelected()) return self.SwitchStatus(StatusName::Select);
    if (self.IsDraged()) self.SwitchStatus(StatusName::Drag);
}

// --- battles

float Attacker::MountingMonsterTip(int tipIndex) {
    MapObject& self = Self(this);
    const Ref<MonsterTip> tip = MapMgr::MonsterTipPool().GetInstance();
    const float seconds = tip->Init(tipIndex, self);
    tip->Object().SetName("MonsterTip" + std::to_string(tipIndex));
    tip->Object().SetParent(self.progressbarMountPosition.Get(), Keep::Local);
    // The tip comes from a pool and may still have the offset of its last use.
    tip->Object().SetLocalPosition({});
    return seconds;
}

// The statuses for simulated battles do not call JoinTarget, so they leave the target's attacker
// lists and status alone.
void Attacker::Frame_AttackWaitStatusEnter() {
    Self(this).PlayIdleAnimation();
}
