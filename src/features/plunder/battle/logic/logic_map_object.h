#pragma once

#include <memory>
#include <string>
#include <vector>

#include "config/row.h"
#include "features/plunder/battle/damage_rule.h"
#include "features/plunder/battle/logic/battle_unit_data.h"

struct MapObjectData;

/// A fighter as the frame-stepped battle computes it: the twin of a board object, without a look.
class LogicMapObject {
public:
    static constexpr int Defender_Index_Offset = 1, Attacker_Index_Offset = 1'000'000;
    static constexpr float Restraint_Coefficient = DamageRule::Restraint_Coefficient;
    /// The next index of each side.
    static constinit int DefenderIndex, AttackerIndex;
    static void ResetIndexes();

    bool IsAttacker() const { return index >= Attacker_Index_Offset; }
    bool IsDefender() const { return !IsAttacker(); }
    /// The damage of its next shot. It keeps the figures behind it for the statistics.
    ShotDamage GetAttackPower(int attackerId, int targetId);
    void Clear();

    int index = 0;  ///< unique in its battle
    int id = 0;     ///< of the creature in the tables
    int onlyId = 0, groupId = 0, leaderIndex = 0;
    std::string name;
    RowPtr<MapObjectData> mapObjectTableData, heroTableData;
    BattleUnitStaticData staticData;
    BattleUnitRuntimeData runtimeData;
    bool fastIdleToAttack = false;  ///< its first volley waits, so that a side does not fire all at once
    LogicMapObject* choiceAttackTagert = nullptr;

    // --- for the statistics
    std::int64_t harmValue = 0;  ///< all damage that it dealt, also beyond its victims' hit points
    int shootTrigerCount = 0;    ///< volleys
    int shootHitCount = 0;       ///< shots that arrived, also at the dead
    int bulletDamage = 0;
    float yoke = 0, restraint = 0, skin = 0;
};

using LogicUnits = std::vector<std::shared_ptr<LogicMapObject>>;
