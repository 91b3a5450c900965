#pragma once

#include <array>
#include <utility>

#include "features/battle/logic/logic_map_object.h"

class LogicBulletBase;

// The data that `LogicBattleSystem` and `BattleSystem` exchange.

/// The fighters of a battle, and its speed.
struct BattleInputData {
    static constexpr std::array<int, 2> TimeScaleArray{1, 2};

    int timeScaleIndex = 0;
    /// speed factor, 1 or 2
    int timeScale = 1;
    LogicUnits defensiveList, attackerList;
};

/// An action of the player during the battle.
struct BattleInputDataPerFrame {
    std::int64_t time = 0;  ///< in milliseconds
    bool isEnd = false;
    LogicUnits addAttack;
    std::pair<int, Vec2> addSkill;
};

struct BattleOutputData {
    float GetDesturctRate() const {
        return maxHeroHp == 0 ? 0 : static_cast<float>(destructedHeroHp) / static_cast<float>(maxHeroHp);
    }

    int maxHeroHp = 0, destructedHeroHp = 0;
    bool isEnd = false;
};

/// The events of one step of the battle.
struct BattleOutputDataPerFrame {
    struct StatusChange {
        LogicMapObject* unit;
        StatusName oldStatus, newStatus;
    };

    void Clear() {
        isEnd = false;
        statusChangedUnits.clear();
        addBullets.clear();
        evadeUnits.clear();
    }

    std::int64_t time = 0;
    bool isEnd = false;  ///< true for the last step of the battle
    std::vector<StatusChange> statusChangedUnits;
    std::vector<LogicBulletBase*> addBullets;
    std::vector<LogicMapObject*> evadeUnits;
};
