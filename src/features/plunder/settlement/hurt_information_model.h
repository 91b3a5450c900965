#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/ordered_map.h"
#include "features/plunder/battle/logic/logic_map_object.h"

class MapObject;

/// What one fighter dealt. Only the player's own fighters in a frame-stepped battle have more than the first two.
struct HurtInformationBaseClass {
    int id = 0;
    std::int64_t hurtValue = 0;
    int shootTrigerCount = 0, shootHitCount = 0;
    int bulletDamage = 0;
    float yoke = 0, restraint = 0, skin = 0;
};

/// Who dealt how much damage in the last fight.
class HurtInformationModel {
public:
    using DamageByCreature = OrderedMap<MapObject*, std::int64_t>;

    /// The damage in a raid: the bars are scaled to the best of both sides.
    static void GetHurtInformation(const DamageByCreature& own, const DamageByCreature& enemies);
    /// The damage in a frame-stepped battle: the bars are scaled to the player's best.
    static void GetHurtInformation(const LogicUnits& own, const LogicUnits& enemies);

    static std::int64_t TotalOf(const std::vector<HurtInformationBaseClass>& side);

    static constinit std::vector<HurtInformationBaseClass> selfList, enemyList;
    static constinit std::int64_t MaxValue;  ///< a full bar
    static constinit int MaxId;              ///< the player's best fighter
    static constinit bool CanShow;           ///< the settlement offers the statistics

private:
    static void Clear();
    static void AddOwn(const HurtInformationBaseClass& record);
};
