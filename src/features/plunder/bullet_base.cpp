/*
 * Moves one shot across the board. SetBulletData arms the component and puts it at the attacker's
 * hit position. Each Step then heads for the victim's current hit position, so the path bends when
 * the victim moves, until the shot hits or the victim's object is gone. Both ends go through
 * Retire.
 */
#include "features/plunder/bullet_base.h"

#include "engine/draw/drawable.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "features/plunder/bullet_mgr.h"
#include "map/objects/map_object.h"

static const RegisterClass<BulletBase> registration;

// Speed and main damage are read from the attacker once, here, so later changes to the attacker do
// not alter this shot.
BulletData::BulletData(MapObject& attacker, MapObject& victim, RowPtr<BulletInfoData> row)
    : Attacker(&attacker),
      Victim(&victim),
      InforData(std::move(row)),
      Speed(attacker.BulletSpeed()),
      MainDamage(attacker.BaseDamage()) {}

void BulletBase::SetBulletData(BulletData shot) {
    data = std::move(shot);
    victimUse = &data->Victim->Object();
    Object().SetPosition(data->Attacker->HitPosition());
    Object().SetActive(true);
}

void BulletBase::SetBulletOrder(std::string_view layerName, int order) {
    for (Drawable* part : Object().GetAllBelow<Drawable>(true)) {
        part->SetSortingLayer(layerName);
        part->SetSortingOrder(order);
    }
}

void BulletBase::BulletMove() {
    constexpr float kHitDistance = 0.2f;
    if (!data) return;
    if (!victimUse) return Retire();
    const Vec2 here = Object().Position().XY(), way = data->Victim->HitPosition().XY() - here;
    const float left = Length(way);
    if (left < kHitDistance) {
        victimUse = {};  // it hits once, whatever the hit sets off
        data->Victim->Destruct(*this);
        return Retire();
    }
    // The share is capped at 1 so that a long step ends on the victim, not beyond it: at speed 10,
    // with 0.1 s and 0.5 units left, 10 * 0.1 / 0.5 = 2 becomes 1.
    Object().SetPosition(here + way * std::min(data->Speed * FrameClock::Seconds() / left, 1.0f));
    Object().SetAngle(std::atan2(way.y, way.x) / kDegreesToRadians);
}

void BulletBase::Retire() {
    BulletMgr::RecycleOneBullet(*this);
    data.reset();
}
