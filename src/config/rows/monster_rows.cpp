/*
 * Lists the record fields of creatures, their skins and bonds, enemies, bosses and projectiles.
 * Attackers refer to their projectile by number through `bulletId`, while `BossLevelData` and
 * `MonsterSkinPieceData` own their rewards through shared pointers. `MonsterIDData` from the same
 * header has no record here.
 */
#include "config/rows/monster_rows.h"

#include "config/describe_record.h"
#include "config/rows/loot_rows.h"

// The lists for creatures, enemies and bosses look alike but are not interchangeable: `EnemyData`
// has no `spineFrontTime`, and only creatures have `skinBulletId`. `bloodVolume` is an `int` for
// creatures but 64 bits wide for bosses, so a boss can have more than 2147483647 hit points.
CONFIG_RECORD(MonsterAttributesData, typeName, yokeTag, type, dragonPower, ap, moveSpeed, weightSpeed, collectRate,
              collectCritRate, buildRate, fightingValue, unitDamage, bloodVolume, attackDistance, bulletSpeed,
              frontTime, rearTime, bulletCount, spineShootTime, spineFrontTime, bulletDamage, diagram, bulletId,
              skinBulletId, targetPos, chainBonus, id)
CONFIG_RECORD(MonsterEvolveData, target, material, evolveMaterial, icon, id)
CONFIG_RECORD(MonsterPortalData, typeList, id)
CONFIG_RECORD(MonsterUpgradeData, type, consumable, id)
CONFIG_RECORD(MonsterSkinData, monsterType, monsterName, name, describe, story, improveRatio, lotteryShow, id)
CONFIG_RECORD(MonsterSkinPieceData, monsterType, monsterName, name, describe, mergeNeedCount, mergeSkinList, quality,
              id)
CONFIG_RECORD(YokeBonusData, yokeName, describeText, yokeDetail, launched, activateCount, attackBonus, healthBonus, id)
CONFIG_RECORD(MergeEggActivityTaskData, target, needNum, quality, rewardNum, text, eggRate, id)
CONFIG_RECORD(EnemyData, stayTime, breakEventRate, polluteEventRate, deadLandID, polluteTime, attackDistance, moveSpeed,
              bulletSpeed, frontTime, rearTime, bulletCount, spineShootTime, bulletDamage, bulletId, id)
CONFIG_RECORD(BossAttributesData, bossId, type, moveSpeed, bloodVolume, attackDistance, bulletSpeed, frontTime,
              rearTime, bulletCount, spineShootTime, spineFrontTime, bulletDamage, bulletId, scale, pos, id)
CONFIG_RECORD(BossLevelData, bossId, output1, count1, output2, count2, output3, output4, rankRewardID, id)
CONFIG_RECORD(BulletInfoData, type, prefab, hitEffect, sound, id)
