/*
 * Resets fighters' values between battles and counts, for each group, how many fighters target a
 * unit.
 */
#include "features/battle/logic/battle_unit_data.h"

void BattleUnitStaticData::Clear() {
    constexpr int kUsualPower = 100;
    maxHP = 0;
    attackTime = attackWaitTime = attackFowardTime = attackAnimationTime = 0;
    damageStackIntervalTime = 0;
    bulletId = 0;
    bulletSpeed = 0;
    bulletCanFollowTarget = highFrequencyAttack = false;
    // The base damage goes back to 100, not to the 0 of a newly constructed object.
    generalPower = kUsualPower;
}

void BattleUnitRuntimeData::Clear() {
    currentStatus = StatusName::Idle;
    hp = 0;
    calculatePos = {};
    movedTotalTime = 0;
    attackedNumber = 0;
    attackTimer = attackWaitTimer = warningTimer = 0;
    delaySwitchFrameCounter = delaySwitchFrame = 0;
    attackPower = 0;
    asTargetDict.clear();
}

// Uses `find` because `operator[]` would add an entry for each group that is merely asked about.
int BattleUnitRuntimeData::GetAsTargetCount(int groupId) const {
    const auto found = asTargetDict.find(groupId);
    return found == asTargetDict.end() ? 0 : found->second;
}

// A group that was never counted is ignored and gets no entry.
void BattleUnitRuntimeData::DecreaseAsTargetCount(int groupId) {
    if (const auto found = asTargetDict.find(groupId); found != asTargetDict.end()) --found->second;
}
