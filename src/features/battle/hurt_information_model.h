#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/ordered_map.h"
#include "features/battle/logic/logic_map_object.h"

class MapObject;

/// The damage that one creature dealt. The fields after `hurtValue` are only set for the player's own creatures, and
/// only in a battle computed by `LogicBattleSystem`.
struct HurtInformationBaseClass {
    int id = 0;
    std::int64_t hurtValue = 0;
    int shootTrigerCount = 0, shootHitCount = 0;
    int bulletDamage = 0;
    float yoke = 0, restraint = 0, skin = 0;
};

/// The damage that each creature dealt in the last fight.
class HurtInformationModel {
public:
    using DamageByCreature = OrderedMap<MapObject*, std::int64_t>;

    /// Stores the damage dealt in a raid. `MaxValue` is the highest damage on either side.
    static void GetHurtInformation(const DamageByCreature& own, const DamageByCreature& enemies);
    /// Stores the damage dealt in a battle computed by `LogicBattleSystem`. `MaxValue` is the highest damage on the
    /// player's side.
    static void GetHurtInformation(const LogicUnits& own, const LogicUnits& enemies);

    static std::int64_t TotalOf(const std::vector<HurtInformationBaseClass>& side);

    static constinit std::vector<HurtInformationBaseClass> selfList, enemyList;
    static constinit std::int64_t MaxValue;  ///< the damage at which a creature's bar is full
    static constinit int MaxId;              ///< id of the player's creature with the most damage
    static constinit bool CanShow;           ///< true if the settlement offers the damage statistics

private:
    static void Clear();
    static void AddOwn(const HurtInformationBaseClass& record);
};
