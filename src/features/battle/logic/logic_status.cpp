/*
 * Moves each fighter through a cycle of idle, attack and wait, in steps of 20 ms. Idle picks a
 * target, attacking fires at it through `LogicBattleSystem::Shoot`, and waiting leads back to
 * idle. The counters and timers live in the fighter's `runtimeData`, and the `StatusEnter` methods
 * prepare them.
 */
#include "features/battle/logic/logic_status.h"

#include "features/battle/logic/logic_battle_system.h"

namespace {
constexpr int kStep = LogicBattleSystem::COMPUTE_DELTA_MILLISECOND;
constexpr int kDelayStepsPerPlace = 10;

LogicBattleSystem& Battle() {
    return *LogicBattleSystem::Instance;
}
}  // namespace

// Without living enemies the fighter stays idle. The exchange reads and clears the flag in one go,
// so only the first attack asks for the delay.
void LogicIdleStatus::StatusUpdate(LogicMapObject& unit) {
    const auto& others = unit.IsDefender() ? Battle().activeAttackerList : Battle().activeDefenderList;
    if (others.empty()) return;
    unit.choiceAttackTagert = others.front();
    Battle().SwitchStatus(unit, StatusName::Frame_AttackingStatus, std::exchange(unit.fastIdleToAttack, false));
}

// The remainder drops the attackers' offset, so both sides use the same scale: index 3 and index
// 1,000,003 both wait 30 updates, which is 600 ms.
void LogicDelayStatus::StatusEnter(LogicMapObject& unit) {
    unit.runtimeData.delaySwitchFrame = unit.index % LogicMapObject::Attacker_Index_Offset * kDelayStepsPerPlace;
}

void LogicDelayStatus::StatusUpdate(LogicMapObject& unit) {
    BattleUnitRuntimeData& now = unit.runtimeData;
    if (++now.delaySwitchFrameCounter < now.delaySwitchFrame) return;
    now.delaySwitchFrameCounter = 0;
    Battle().SwitchStatus(unit, now.delaySwitchStatus, false);
}

void LogicAttackingStatus::StatusEnter(LogicMapObject& unit) {
    BattleUnitRuntimeData& now = unit.runtimeData;
    now.attackTimer = 0;
    now.attackedNumber = 0;
    // Don't let the first shot wait for the interval between two shots.
    now.attackIntervalTimer = unit.staticData.attackInterval;
    ++unit.shootTrigerCount;
}

// With `attackFowardTime` 200 and `attackInterval` 100, shots leave at 200 ms, 300 ms and so on.
// The end of the attack is checked first, so with `attackTime` 400 no shot leaves at 400 ms.
void LogicAttackingStatus::StatusUpdate(LogicMapObject& unit) {
    BattleUnitRuntimeData& now = unit.runtimeData;
    const BattleUnitStaticData& weapon = unit.staticData;
    now.attackTimer += kStep;
    if (now.attackTimer >= weapon.attackTime) {
        return Battle().SwitchStatus(unit, StatusName::Frame_AttackWaitStatus, false);
    }
    if (now.attackTimer < weapon.attackFowardTime) return;
    now.attackIntervalTimer += kStep;
    if (now.attackIntervalTimer < weapon.attackInterval || now.attackedNumber >= weapon.attackNumber) return;

    now.attackIntervalTimer = 0;
    ++now.attackedNumber;
    // The idle state has set the target before the attack begins. Damage is computed anew for each
    // shot.
    const ShotDamage damage = unit.GetAttackPower(unit.id, unit.choiceAttackTagert->id);
    now.attackPower = damage.main;
    now.extraAttackPower = damage.extra;
    Battle().Shoot(unit, *unit.choiceAttackTagert, damage);
}

void LogicAttackWaitStatus::StatusEnter(LogicMapObject& unit) {
    unit.runtimeData.attackWaitTimer = 0;
}

// Waiting times round up to whole steps: 50 ms takes three updates.
void LogicAttackWaitStatus::StatusUpdate(LogicMapObject& unit) {
    unit.runtimeData.attackWaitTimer += kStep;
    if (unit.runtimeData.attackWaitTimer < unit.staticData.attackWaitTime) return;
    Battle().SwitchStatus(unit, StatusName::Idle, false);
}
