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
struct BulletInfoData;

/// Lets a board object be attacked: keeps lists of its attackers, and handles hits and the health bar.
class AttackTarget {
public:
    Event<void(MapObject&, BulletBase&)> Event_BeAttacked;

    void IncreaseAttacker(MapObject& item, bool isAttacker);
    void RemoveAttacker(MapObject& item);
    void IncreasePurificationPower(MapObject& power);
    void RemovePurificationPower(MapObject& item);
    /// Makes all attackers idle, and forgets the purifying powers that are flying to this object.
    void ClearAllAttacker();
    /// Like `ClearAllAttacker`. If `died` is true, each attacker also raises `Event_AttackTargetDead`.
    void ReleaseAttackers(bool died);
    void CalculateDestructStatus();

    /// Call `Destruct` when a bullet hits. In battles of `BattleSystem`, call `Destruct_Frame` instead, because the
    /// battle's simulation subtracts the hit points.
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
    void FollowWithHpSlider();  ///< moves the health bar, if there is one, to the object
    const Ref<HPSlider>& HpSlider() const { return hpSlider; }
    bool ShowHPSlider() const { return showHPSlider; }
    void PutAway() { ClearAllAttacker(); }

    Ref<SceneObject> hitPosition, hpPosition;

    BOOST_DESCRIBE_CLASS(AttackTarget, (), (hitPosition, hpPosition), (), ())

private:
    static constexpr int kOrderInWar = 62;

    void HideBarWhenLeftAlone();
    void PlayHitEffect(const BulletInfoData& row, int order) const;

    std::vector<MapObject*> moveToAttackList;       ///< attackers on their way
    std::vector<MapObject*> attackerList;           ///< attackers in range
    std::vector<MapObject*> purificationPowerList;  ///< purifying powers on their way
    Ref<HPSlider> hpSlider;
    bool showHPSlider = false;
};
