#pragma once

#include <boost/describe/class.hpp>
#include <cstdint>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/math.h"

class BulletBase;
class HPSlider;
class MapObject;
class SceneObject;

/// Lets a board object be attacked: keeps the lists of its attackers, shows a health bar while there are any, and
/// subtracts hit points when a bullet hits.
class AttackTarget {
public:
    Event<void(MapObject&, BulletBase&)> Event_BeAttacked;

    void IncreaseAttacker(MapObject& item, bool isAttacker);
    void RemoveAttacker(MapObject& item);
    void IncreasePurificationPower(MapObject& power);
    void RemovePurificationPower(MapObject& item);
    /// Sends all attackers to idle, and forgets the purifying powers that are flying to this object.
    void ClearAllAttacker();
    /// Like `ClearAllAttacker`. If `died` is true, each attacker also raises `Event_AttackTargetDead`.
    void ReleaseAttackers(bool died);
    void CalculateDestructStatus();

    /// Call one of these when a bullet hits: `Destruct` on the board, `Destruct_Frame` in a frame-stepped battle. The
    /// latter only shows the hit, because the battle's simulation subtracts the hit points.
    void Destruct(BulletBase& bullet);
    void Destruct_Frame(BulletBase& bullet);
    /// Subtracts hit points. The target dies when none are left.
    void DeductionHP(std::int64_t damage);
    Vec3 HitPosition() const;  ///< where bullets aim
    Vec3 HpPosition() const;   ///< where the bars above the object are placed

    void BindHpSlider(SceneObject* parent);
    void CivilWarBindHpSlider();
    void ForeignWarBindHpSlider(Color color);
    void RecycleHpSlider();

    std::vector<MapObject*> moveToAttackList;       ///< attackers on their way
    std::vector<MapObject*> attackerList;           ///< attackers in range
    std::vector<MapObject*> purificationPowerList;  ///< purifying powers on their way
    Ref<SceneObject> hitPosition, hpPosition;
    Ref<HPSlider> hpSlider;
    bool showHPSlider = false;

    BOOST_DESCRIBE_CLASS(AttackTarget, (), (hitPosition, hpPosition), (), ())

private:
    void HideBarWhenLeftAlone();
};
