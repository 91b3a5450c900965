#pragma once

#include <memory>
#include <string>
#include <vector>

#include "config/row.h"
#include "features/battle/logic/battle_unit_data.h"
#include "map/battle/damage_rule.h"

struct MapObjectData;

/// A fighter in a battle of `LogicBattleSystem`, without graphics. A `MapObject` on the board shows it.
class LogicMapObject {
public:
    static constexpr int Defender_Index_Offset = 1, Attacker_Index_Offset = 1'000'000;
    static constexpr float Restraint_Coefficient = DamageRule::Restraint_Coefficient;
    /// The index that the next fighter of each side gets.
    static constinit int DefenderIndex, AttackerIndex;
    static void ResetIndexes();

    bool IsAttacker() const { return index >= Attacker_Index_Offset; }
    bool IsDefender() const { return !IsAttacker(); }
    /// Returns the damage of a shot. For the statistics, also stores the total in `bulletDamage`, and the factors of
    /// the bonds, types and skin in `yoke`, `restraint` and `skin`.
    ShotDamage GetAttackPower(int attackerId, int targetId);
    void Clear();

    int index = 0;  ///< unique within the battle
    int id = 0;     ///< id of the creature's type in the tables
    int onlyId = 0, groupId = 0, leaderIndex = 0;
    std::string name;
    RowPtr<MapObjectData> mapObjectTableData, heroTableData;
    BattleUnitStaticData staticData;
    BattleUnitRuntimeData runtimeData;
    /// True until the fighter's first attack begins. That attack starts with a delay, so that the fighters do not all
    /// shoot at the same moment.
    bool fastIdleToAttack = false;
    LogicMapObject* choiceAttackTagert = nullptr;

    // --- for the statistics
    std::int64_t harmValue = 0;  ///< total damage of the hits on living victims; a deadly hit counts in full
    int shootTrigerCount = 0;    ///< number of volleys
    int shootHitCount = 0;       ///< number of shots that arrived, including those at dead targets
    int bulletDamage = 0;
    float yoke = 0, restraint = 0, skin = 0;
};

using LogicUnits = std::vector<std::shared_ptr<LogicMapObject>>;
