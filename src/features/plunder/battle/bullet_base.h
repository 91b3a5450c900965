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

/// One shot and the damage that it will do. Bonuses and restraint count only while a raid or a league war is fought.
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
    float Speed;  ///< world units a second
    int MainDamage;
    int RestraintDamage = 0;
    RestraintRelationship relationship = RestraintRelationship::None;

private:
    AttackIncrease Increase() const;
};

/// A projectile; its shapes stand in bullet_types.h. By itself it follows its victim until it arrives, or until the
/// victim has left the board. In a frame-stepped battle it only shows where its `logicBullet` is.
class BulletBase : public Component {
public:
    const BulletData* Data() const { return data ? &*data : nullptr; }  ///< null while it rests in its pool

    /// One frame of its own flight.
    virtual void BulletMove();
    /// Sends it off.
    virtual void SetBulletData(BulletData shot);
    virtual void SetBulletOrder(std::string_view layerName, int order);
    virtual void Frame_CustomUpdate();
    virtual void Frame_MoveToTarget();
    /// Forgets the battle.
    void Clear();

    void Step(float) override { BulletMove(); }

    bool InFrameFight = false;
    LogicBulletBase* logicBullet = nullptr;
    Vec3 startPostion;
    std::int64_t logic_Timer = 0;  ///< the moment of `logicBullet` that it shows

protected:
    enum class Flight : int { None, OnItsWay, Arrived };

    Vec3 targetPos() const;
    void Launch(BulletData shot, Vec3 start);
    /// Moves it for one frame, unless a battle does or it is there.
    Flight Fly();
    void FollowLogicBullet();
    /// Hurts the victim and goes to rest.
    void Hit(Vec3 restingPlace);

private:
    friend class BulletMgr;

    std::optional<BulletData> data;
    UseRef victimUse;

    BOOST_DESCRIBE_CLASS(BulletBase, (Component), (), (), ())
};
