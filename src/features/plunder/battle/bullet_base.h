#pragma once

#include <optional>
#include <string_view>

#include "config/row.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "features/plunder/battle/damage_rule.h"

class LogicBulletBase;
class MapObject;
struct BulletInfoData;

/// A shot and its damage. Outside the fights of raids and league wars, the damage has no bonuses, and the types of the
/// creatures do not matter.
struct BulletData {
    static constexpr float Restraint_Coefficient = DamageRule::Restraint_Coefficient;

    BulletData(MapObject& attacker, MapObject& victim, RowPtr<BulletInfoData> row);
    int TotalDamage() const { return MainDamage + RestraintDamage; }

    int GetAttackIncrease_Technology() const { return Increase().technology; }
    float GetAttackIncrease_Handbook() const { return Increase().handbook; }
    float GetAttackIncrease_Yoke() const { return Increase().yoke; }

    MapObject* Attacker;
    MapObject* Victim;
    RowPtr<BulletInfoData> InforData;
    float Speed;  ///< in world units per second
    int MainDamage;
    int RestraintDamage = 0;
    RestraintRelationship relationship = RestraintRelationship::None;

private:
    AttackIncrease Increase() const;
};

/// A projectile. The different kinds are in bullet_types.h. Normally it follows its victim until it hits, or until the
/// victim leaves the board. In a frame-stepped battle, it only shows the position of its `logicBullet`.
class BulletBase : public Component {
public:
    const BulletData* Data() const { return data ? &*data : nullptr; }  ///< null while the projectile is in its pool

    /// Moves the projectile for one frame. Does nothing in a frame-stepped battle.
    virtual void BulletMove();
    /// Fires the projectile.
    virtual void SetBulletData(BulletData shot);
    virtual void SetBulletOrder(std::string_view layerName, int order);
    virtual void Frame_CustomUpdate();
    virtual void Frame_MoveToTarget();
    /// Resets everything that belongs to a frame-stepped battle.
    void Clear();

    void Step(float) override { BulletMove(); }

    bool InFrameFight = false;
    LogicBulletBase* logicBullet = nullptr;
    Vec3 startPostion;
    std::int64_t logic_Timer = 0;  ///< value of `logicBullet->timer` at the displayed position

protected:
    enum class Flight : int { None, OnItsWay, Arrived };

    Vec3 targetPos() const;
    void Launch(BulletData shot, Vec3 start);
    /// Moves the projectile for one frame, unless it has arrived or a frame-stepped battle moves it.
    Flight Fly();
    void FollowLogicBullet();
    /// Hurts the victim, moves the projectile to this position and returns it to its pool.
    void Hit(Vec3 restingPlace);

private:
    friend class BulletMgr;

    std::optional<BulletData> data;
    UseRef victimUse;

    BOOST_DESCRIBE_CLASS(BulletBase, (Component), (), (), ())
};
