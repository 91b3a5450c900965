#pragma once

#include <optional>
#include <string_view>

#include "config/row.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "map/battle/damage_rule.h"
#include "map/battle/restraint.h"

class LogicBulletBase;
class MapObject;
struct BulletInfoData;

/// A shot and its damage. In raids, boss fights of the alliance and arena challenges, `DamageRule` computes the damage.
/// Elsewhere, it is the attacker's base damage.
struct BulletData {
    static constexpr float Restraint_Coefficient = DamageRule::Restraint_Coefficient;

    BulletData(MapObject& attacker, MapObject& victim, RowPtr<BulletInfoData> row);
    int TotalDamage() const { return MainDamage + RestraintDamage; }

    MapObject* Attacker;
    MapObject* Victim;
    RowPtr<BulletInfoData> InforData;
    float Speed;  ///< in world units per second
    int MainDamage;
    int RestraintDamage = 0;
    RestraintRelationship relationship = RestraintRelationship::None;
};

/// A projectile that follows its victim until it hits. In a battle of `BattleSystem`, `logicBullet` decides when it
/// hits, and this class only shows the flight.
class BulletBase : public Component {
public:
    const BulletData* Data() const { return data ? &*data : nullptr; }  ///< null while the projectile is in its pool

    /// Moves the projectile for one frame. Does nothing if `InFrameFight` is set.
    virtual void BulletMove();
    /// Fires the projectile.
    virtual void SetBulletData(BulletData shot);
    virtual void SetBulletOrder(std::string_view layerName, int order);
    virtual void Frame_CustomUpdate();
    virtual void Frame_MoveToTarget();
    /// Resets the members that are needed only in a battle of `BattleSystem`.
    void Clear();

    void Step(float) override { BulletMove(); }

    bool InFrameFight = false;
    LogicBulletBase* logicBullet = nullptr;
    Vec3 startPostion;
    std::int64_t logic_Timer = 0;  ///< value of `logicBullet->timer` at the last move

protected:
    enum class Flight : int { None, OnItsWay, Arrived };

    Vec3 targetPos() const;
    void Launch(BulletData shot, Vec3 start);
    /// Moves the projectile towards its victim for one frame, and tells whether it has arrived. If the victim is gone,
    /// returns the projectile to its pool instead.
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
