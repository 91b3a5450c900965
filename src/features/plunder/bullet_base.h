#pragma once

#include <optional>
#include <string_view>

#include "config/row.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"

class MapObject;
struct BulletInfoData;

/// How the attacker's kind stands to its victim's.
enum class RestraintRelationship : int { None, Restraint, Berestraint };

/// One shot and the damage that it will do.
struct BulletData {
    BulletData(MapObject& attacker, MapObject& victim, RowPtr<BulletInfoData> row);
    int TotalDamage() const { return MainDamage + RestraintDamage; }

    MapObject* Attacker;
    MapObject* Victim;
    RowPtr<BulletInfoData> InforData;
    float Speed;  ///< world units a second
    int MainDamage;
    int RestraintDamage = 0;
    RestraintRelationship relationship = RestraintRelationship::None;
};

/// Follows its victim until it hits, or until the victim has left the board. Its picture points to the right.
class BulletBase : public Component {
public:
    const BulletData* Data() const { return data ? &*data : nullptr; }  ///< null while it rests in its pool
    /// Sends it off.
    void SetBulletData(BulletData shot);
    void SetBulletOrder(std::string_view layerName, int order);
    void BulletMove();

    void Step(float) override { BulletMove(); }

private:
    void Retire();

    std::optional<BulletData> data;
    UseRef victimUse;

    BOOST_DESCRIBE_CLASS(BulletBase, (Component), (), (), ())
};
