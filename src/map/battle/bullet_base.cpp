/*
 * Computes a shot's damage when the shot is created, and flies the projectile from shooter to
 * victim. `Launch` stores the shot and activates the object. After that, either `BulletMove`
 * advances it by frame time through `Fly`, or, with `InFrameFight` set, `Frame_CustomUpdate`
 * places it by the timer of `logicBullet`. Recycling empties `data`, which ends the flight.
 */
#include "map/battle/bullet_base.h"

#include "engine/base/debug.h"
#include "engine/draw/drawable.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "map/battle/battle.h"
#include "map/battle/bullet_mgr.h"
#include "map/battle/logic_bullet_base.h"
#include "map/battle/restraint.h"
#include "map/objects/map_object.h"

template class RegisterClass<BulletBase>;

BulletData::BulletData(MapObject& attacker, MapObject& victim, RowPtr<BulletInfoData> row)
    : Attacker(&attacker),
      Victim(&victim),
      InforData(std::move(row)),
      Speed(attacker.BulletSpeed()),
      MainDamage(attacker.BaseDamage()) {
    // Without a current battle, the damage stays the attacker's base damage, with no extra and no
    // relationship.
    const Battle* battle = Battle::Current();
    if (!battle) return;
    relationship = Restraint::GetRestraintRelationship(attacker.Id(), victim.Id());
    const ShotDamage damage =
        DamageRule::DamageOf(attacker.BaseDamage(), attacker.BulletCount(), battle->IncreaseOf(attacker), relationship);
    MainDamage = damage.main;
    RestraintDamage = damage.extra;
}

Vec3 BulletBase::targetPos() const {
    return data->Victim->HitPosition();
}

void BulletBase::SetBulletData(BulletData shot) {
    const Vec3 start = shot.Attacker->HitPosition();
    Launch(std::move(shot), start);
}

void BulletBase::Launch(BulletData shot, Vec3 start) {
    data = std::move(shot);
    victimUse = &data->Victim->Object();
    startPostion = start;
    Object().SetPosition(start);
    // Activated last, so that the projectile never shows at its previous position.
    Object().SetActive(true);
}

void BulletBase::SetBulletOrder(std::string_view layerName, int order) {
    for (Drawable* part : Object().GetAllBelow<Drawable>(true)) {
        part->SetSortingLayer(layerName);
        part->SetSortingOrder(order);
    }
}

// --- normal flight

void BulletBase::BulletMove() {
    // Only returns the projectile to its pool on arrival. The derived types call `Hit` instead,
    // which hurts the victim.
    if (Fly() != Flight::Arrived) return;
    Object().SetPosition(targetPos());
    BulletMgr::RecycleOneBullet(*this);
}

BulletBase::Flight BulletBase::Fly() {
    constexpr float kHitDistance = 0.2f;
    if (!data || InFrameFight) return Flight::None;
    // The victim has gone during the flight, so the shot ends without damage. `Data()` is null
    // afterwards, and callers must check the result before using it.
    if (!victimUse) {
        BulletMgr::RecycleOneBullet(*this);
        return Flight::None;
    }
    const Vec3 here = Object().Position();
    const Vec2 way = targetPos().XY() - here.XY();
    const float left = Length(way);
    if (left < kHitDistance) return Flight::Arrived;
    // Covers this frame's share of the remaining way: at speed 10, a frame of 0.02 s and 2 units
    // left, that is 0.2 / 2 = 0.1 of it. The limit of 1 prevents overshooting in a slow frame.
    // `left` can't be zero here because of the check above.
    Object().SetPosition(here + way * std::min(data->Speed * FrameClock::Seconds() / left, 1.0f));
    return Flight::OnItsWay;
}

void BulletBase::Hit(Vec3 restingPlace) {
    // Reset this first: if `Destruct` throws an exception, the projectile must not hit again in the next frame.
    victimUse = {};
    data->Victim->Destruct(*this);
    Object().SetPosition(restingPlace);
    // Must stay last, since it empties `data`.
    BulletMgr::RecycleOneBullet(*this);
}

// --- flight in a battle of `BattleSystem`

void BulletBase::Frame_CustomUpdate() {
    const LogicBulletBase& twin = *logicBullet;
    // Moves only if the timer has advanced since the last move, and stops once `totalTime` is
    // reached.
    if (twin.isAlive && twin.timer > logic_Timer && twin.timer < twin.totalTime) Frame_MoveToTarget();
}

void BulletBase::Frame_MoveToTarget() {
    logic_Timer = logicBullet->timer;
}

void BulletBase::FollowLogicBullet() {
    // The class name is needed: overrides of `Frame_MoveToTarget` call this method, so a virtual
    // call would recurse without end.
    BulletBase::Frame_MoveToTarget();
    // At 300 of 1200, the projectile is a quarter of the way from its start to where the victim is
    // now, so the path bends if the victim moves.
    const float flown = static_cast<float>(logicBullet->timer) / static_cast<float>(logicBullet->totalTime);
    Object().SetPosition(Lerp(startPostion, targetPos(), flown));
}

void BulletBase::Clear() {
    logicBullet = nullptr;
    startPostion = {};
    InFrameFight = false;
    logic_Timer = 0;
}
