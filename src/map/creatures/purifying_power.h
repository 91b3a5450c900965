#pragma once

#include <functional>
#include <memory>

#include "engine/scene/object.h"
#include "map/creatures/cloud.h"

class MapGrid;
class MapObject;
struct ReleasedPower;
enum class PurificationPowerSourceType : int;

/// A power that flies to dead land and cures it, or to an enemy and hurts it. The remaining power then flies on in
/// smaller portions.
class PurifyingPower : public Cloud {
public:
    /// True if the object floats, or if all of its cells are cured.
    bool IsUnLocked() const;

    void PurificationPowerMoveTo(MapGrid& grid, int power, PurificationPowerSourceType source);
    void PurificationPowerAttackMonster(MapObject& zombie, int power, PurificationPowerSourceType source);
    /// Removes the flying power before it takes effect.
    void PurificationMoveKill();

    /// Returns the power that has not been used yet, with its target cell, or its current cell if it flies to an enemy.
    ReleasedPower StillCarried() const;
    float SecondsToFly() const { return flyDuration - flyTimer; }

    void PlayCurveFlyToTarget(Vec3 target, float duration, std::function<void()> completion);
    void PlayCurveFlyToTargetUpdate();
    void PurificationPowerUpdate();

    // --- on arrival
    void PurificationTweenFinish();
    void LifePowerPurificationMapGridProcess();
    void AttackTweenFinish();
    void AttackMonsterProcess();
    void BreakDownPurificationPower(int remaining);
    static float FlightSeconds(float distance);
    /// Splits the remaining power into smaller ones, the largest first, and calls `start` for each. If too many powers
    /// are in the air, calls `start` once, with all of the remaining power.
    static void Split(int remaining, int inTheAir, const std::function<void(int id, int value)>& start);

    int PurificationPowerValue() const { return purificationPowerValue; }
    int PurificationIndex() const { return purificationIndex; }
    void PutAway() {
        RainCloudStopMove();
        *this = {};
    }

private:
    void Launch(int power, PurificationPowerSourceType source, Vec3 target, void (PurifyingPower::*arrive)());
    void Vanish();
    void Retire();
    void CureTargetGrid(int need);
    void FlyOn();
    void TurnIntoExperience();
    void StartPower(int id, int value);
    MapObject* AimedAt() const;

    PurificationPowerSourceType purificationPowerSourceType{};
    int purificationPowerValue = 0;
    int purificationIndex = 0;
    float flyTimer = 0;
    std::shared_ptr<MapGrid> purifyTargetGrid;
    UseRef attackTargetObject;
    Vec3 flyDirection, offsetDirection;
    float flyDistance = 0, flyDuration = 0;
};
