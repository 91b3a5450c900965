/*
 * Translates table rows into the static values of a fighter, turning seconds into whole
 * milliseconds. Creatures and bosses share `TakeWeapon`; each caller then adds the columns that
 * differ.
 */
#include "features/battle/logic/battle_util.h"

#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "features/battle/logic/logic_map_object.h"

namespace {
std::int64_t Milliseconds(float seconds) {
    // The cast drops fractions of a millisecond.
    return static_cast<std::int64_t>(seconds * 1000);
}

/// Copies the columns that the tables of creatures and bosses have in common.
void TakeWeapon(BattleUnitStaticData& data, const auto& row) {
    data.maxHP = row.bloodVolume;
    data.generalPower = row.bulletDamage;
    data.attackNumber = row.bulletCount;
    // Spreads the shots evenly over the shooting time: 1 second and 4 bullets give 250 ms.
    // `std::max` prevents a division by zero when the row has no bullets.
    data.attackInterval = Milliseconds(row.spineShootTime / static_cast<float>(std::max(row.bulletCount, 1)));
    // A volley includes the time before its first shot: 0.5 s in front and 1 s of shooting give
    // 1500 ms.
    data.attackTime = data.attackAnimationTime = Milliseconds(row.spineFrontTime + row.spineShootTime);
    data.attackFowardTime = Milliseconds(row.spineFrontTime);
    data.bulletSpeed = row.bulletSpeed;
    data.bulletCanFollowTarget = true;
    data.isFly = true;
}
}  // namespace

void BattleUtil::SetLogicMapObjectData(LogicMapObject& unit, const MapObjectData& row) {
    unit.id = row.id;
}

void BattleUtil::SetLogicMapObjectData(LogicMapObject& unit, const MonsterAttributesData& row) {
    TakeWeapon(unit.staticData, row);
    unit.staticData.attackWaitTime = Milliseconds(row.rearTime);
}

void BattleUtil::SetLogicBossMapObjectData(LogicMapObject& unit, const BossAttributesData& row) {
    TakeWeapon(unit.staticData, row);
    unit.staticData.attackWaitTime = Milliseconds(row.frontTime);
    unit.staticData.bulletId = row.bulletId;
}
