#pragma once

#include <array>
#include <utility>

#include "features/plunder/battle/logic/logic_map_object.h"

class LogicBulletBase;

// What passes between the logic of a battle and its display.

/// Who fights, and how fast.
struct BattleInputData {
    static constexpr std::array<int, 2> TimeScaleArray{1, 2};

    int timeScaleIndex = 0;
    int timeScale = 1;  ///< steps in the real time of one
    LogicUnits defensiveList, attackerList;
};

/// Something that the player did at a moment of the battle.
struct BattleInputDataPerFrame {
    std::int64_t time = 0;  ///< milliseconds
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

/// What happened in one step, in its order.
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
    bool isEnd = false;  ///< the last one of its battle
    std::vector<StatusChange> statusChangedUnits;
    std::vector<LogicBulletBase*> addBullets;
    std::vector<LogicMapObject*> evadeUnits;
};
