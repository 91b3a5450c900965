#pragma once

#include <cstdint>
#include <random>

#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/clock.h"
#include "features/battle/logic/battle_util.h"
#include "features/battle/logic/logic_battle_system.h"

/// Runs battles without displaying them.
struct LogicBattle {
    LogicBattle() { ClockControl::UseFixedStep(0.02, 0); }

    /// Adds a unit that fires once a second. Each shot does 10 damage, and flies for a second.
    LogicMapObject& Add(bool isAttacker, std::int64_t hp) {
        auto unit = logic.GetOneLogicMapObject();
        unit->index = isAttacker ? LogicMapObject::AttackerIndex++ : LogicMapObject::DefenderIndex++;
        unit->fastIdleToAttack = true;
        unit->staticData = {.maxHP = hp,
                            .generalPower = 10,
                            .attackInterval = 200,
                            .attackNumber = 1,
                            .attackTime = 500,
                            .attackWaitTime = 480,
                            .attackFowardTime = 300,
                            .bulletId = 1,
                            .bulletSpeed = 6};
        unit->runtimeData.hp = hp;
        unit->runtimeData.calculatePos = {isAttacker ? -3.0f : 3.0f, 0};
        (isAttacker ? input.attackerList : input.defensiveList).push_back(unit);
        return *unit;
    }

    /// Adds a creature with the values of its table row, without bonuses from bonds or technology.
    void AddSpirit(bool isAttacker, int id) {
        const auto row = TableDataMgr::GetSingleMonsterAttributesData(id);
        LogicMapObject& unit = Add(isAttacker, row->bloodVolume);
        unit.id = id;
        BattleUtil::SetLogicMapObjectData(unit, *row);
        unit.staticData.bulletId = row->bulletId;
    }

    /// Adds random units. Uses no distribution classes of the standard library, whose results differ between
    /// implementations.
    void AddRandom(std::mt19937& random) {
        const auto upTo = [&](unsigned most) { return static_cast<int>(random() % most); };
        for (const bool isAttacker : {true, false}) {
            for (int left = 1 + upTo(5); left > 0; --left) {
                LogicMapObject& unit = Add(isAttacker, 1 + upTo(400));
                unit.id = 50102 + 100 * upTo(5);
                unit.runtimeData.calculatePos.y = static_cast<float>(upTo(60)) / 10;
                unit.staticData.generalPower = upTo(90);
                unit.staticData.attackNumber = 1 + upTo(3);
                unit.staticData.attackInterval = 20 + upTo(100);
                unit.staticData.bulletId = 1 + upTo(6);
                unit.staticData.bulletSpeed = 1 + upTo(12);
            }
        }
    }

    void Begin() {
        logic.Initialize(std::exchange(input, {}));
        logic.EnterTheBattleProgress();
        steps = 0;
    }

    /// Moves the clock forward by `seconds`, and lets the battle catch up. Returns the number of steps that this took.
    int Pass(double seconds) {
        ClockControl::Jump(seconds);
        logic.Update();
        const int before = steps;
        for (; !logic.outputDatasFrame.empty(); logic.outputDatasFrame.pop_front()) {
            Note(*logic.outputDatasFrame.front());
            logic.RecycleBattleFrameData(logic.outputDatasFrame.front());
        }
        std::erase_if(flying, [this](LogicBulletBase* bullet) {
            if (bullet->isAlive) return false;
            logic.RecycleLogicBullet(*bullet);
            return true;
        });
        return steps - before;
    }

    void Finish(double secondsAtOnce = 0.1) {
        while (!logic.OutputData.isEnd) Pass(secondsAtOnce);
    }

    void Clear() {
        logic.Clear();
        flying.clear();
    }

    void Note(const BattleOutputDataPerFrame& frame) {
        ++steps;
        const auto mix = [this](std::int64_t value) {
            digest = digest * 1099511628211u ^ static_cast<std::uint64_t>(value);
        };
        for (const auto& change : frame.statusChangedUnits) {
            for (const int value : {steps, change.unit->index, static_cast<int>(change.newStatus)}) mix(value);
        }
        for (LogicBulletBase* bullet : frame.addBullets) {
            for (const int value : {steps, bullet->targetIndex, bullet->damage, bullet->damageExtra}) mix(value);
            mix(bullet->totalTime);
            flying.push_back(bullet);
        }
    }

    LogicBattleSystem logic;
    BattleInputData input;
    std::vector<LogicBulletBase*> flying;
    int steps = 0;
    std::uint64_t digest = 0;  ///< hash of all status changes and shots so far
};
