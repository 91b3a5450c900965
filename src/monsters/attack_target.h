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

/// What is attacked: it knows who is after it, shows its hit points as long as anybody is, and takes the hits.
class AttackTarget {
public:
    Event<void(MapObject&, BulletBase&)> Event_BeAttacked;

    void IncreaseAttacker(MapObject& item, bool isAttacker);
    void RemoveAttacker(MapObject& item);
    void IncreasePurificationPower(MapObject& power);
    void RemovePurificationPower(MapObject& item);
    /// Attackers go idle and powers are forgotten.
    void ClearAllAttacker();
    void ReleaseAttackers(bool died);  ///< the same; with `died` each attacker tells its listeners
    void CalculateDestructStatus();

    /// A bullet arrives: on the board, and in the frame-stepped battle, which keeps the hit points itself.
    void Destruct(BulletBase& bullet);
    void Destruct_Frame(BulletBase& bullet);
    /// The target dies when it has no hit points left.
    void DeductionHP(std::int64_t damage);
    Vec3 HitPosition() const;  ///< what bullets aim at
    Vec3 HpPosition() const;   ///< where bars over it stand

    void BindHpSlider(SceneObject* parent);
    void CivilWarBindHpSlider();
    void ForeignWarBindHpSlider(Color color);
    void RecycleHpSlider();

    std::vector<MapObject*> moveToAttackList;       ///< on their way
    std::vector<MapObject*> attackerList;           ///< in range
    std::vector<MapObject*> purificationPowerList;  ///< flying at it
    Ref<SceneObject> hitPosition, hpPosition;
    Ref<HPSlider> hpSlider;
    bool showHPSlider = false;

    BOOST_DESCRIBE_CLASS(AttackTarget, (), (hitPosition, hpPosition), (), ())

private:
    void HideBarWhenLeftAlone();
};
