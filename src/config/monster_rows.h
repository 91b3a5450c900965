/*
 * Holds plain rows for creatures, their skins and upgrades, enemies, bosses and bullets. The rows
 * refer to each other by number rather than by pointer, so nothing here ensures that a referenced
 * row exists. Pointers are used only for loot rules and skin pieces, whose types are declared but
 * not defined here; code that reads through them must include the definitions. Unfilled numbers
 * are 0 and unfilled pointers are null.
 */
#pragma once

#include "config/row.h"

// Creatures, enemies, bosses and what they shoot.

struct OutputData;
struct RateItem;

struct MonsterAttributesData : Row<MonsterAttributesData> {
    RowText typeName;
    RowList<int> yokeTag;
    int type = 0;
    int dragonPower = 0;
    int ap = 0;
    float moveSpeed = 0;
    float weightSpeed = 0;
    float collectRate = 0;
    int collectCritRate = 0;
    float buildRate = 0;
    int fightingValue = 0;
    int unitDamage = 0;
    int bloodVolume = 0;
    // A list, also in the enemy and boss rows, so code must check its length before it takes an
    // element.
    RowList<float> attackDistance;
    float bulletSpeed = 0;
    float frontTime = 0;
    float rearTime = 0;
    int bulletCount = 0;
    float spineShootTime = 0;
    float spineFrontTime = 0;
    int bulletDamage = 0;
    RowList<int> diagram;
    int bulletId = 0;
    RowList<int> skinBulletId;
    RowList<int> targetPos;
    int chainBonus = 0;
};

struct MonsterEvolveData : Row<MonsterEvolveData> {
    int target = 0;
    RowList<int> material;
    RowList<int> evolveMaterial;
    int icon = 0;
};

struct MonsterPortalData : Row<MonsterPortalData> {
    RowList<int> typeList;
};

struct MonsterUpgradeData : Row<MonsterUpgradeData> {
    int type = 0;
    RowList<int> consumable;
};

struct MonsterSkinData : Row<MonsterSkinData> {
    int monsterType = 0;
    RowText monsterName;
    int name = 0;
    int describe = 0;
    int story = 0;
    int improveRatio = 0;
    int lotteryShow = 0;
};

struct MonsterSkinPieceData : Row<MonsterSkinPieceData> {
    int monsterType = 0;
    RowText monsterName;
    int name = 0;
    int describe = 0;
    int mergeNeedCount = 0;
    // Holds shared pointers, so copying the elements copies the references and not the `RateItem`
    // records.
    RowList<std::shared_ptr<RateItem>> mergeSkinList;
    int quality = 0;
};

struct YokeBonusData : Row<YokeBonusData> {
    int yokeName = 0;
    int describeText = 0;
    int yokeDetail = 0;
    bool launched = false;
    int activateCount = 0;
    float attackBonus = 0;
    float healthBonus = 0;
};

struct MergeEggActivityTaskData : Row<MergeEggActivityTaskData> {
    RowList<int> target;
    RowList<int> needNum;
    int quality = 0;
    RowList<int> rewardNum;
    int text = 0;
    int eggRate = 0;
};

// Repeats many combat members of `MonsterAttributesData` without a common base, so code for both
// needs a template or separate versions.
struct EnemyData : Row<EnemyData> {
    RowList<int> stayTime;
    int breakEventRate = 0;
    int polluteEventRate = 0;
    int deadLandID = 0;
    int polluteTime = 0;
    RowList<float> attackDistance;
    float moveSpeed = 0;
    float bulletSpeed = 0;
    float frontTime = 0;
    float rearTime = 0;
    int bulletCount = 0;
    float spineShootTime = 0;
    int bulletDamage = 0;
    int bulletId = 0;
};

struct BossAttributesData : Row<BossAttributesData> {
    int bossId = 0;
    int type = 0;
    float moveSpeed = 0;
    // Has 64 bits, while `MonsterAttributesData` stores its `bloodVolume` in an `int`. Passing
    // this value through a 32-bit `int` would lose anything above 2,147,483,647.
    std::int64_t bloodVolume = 0;
    RowList<float> attackDistance;
    float bulletSpeed = 0;
    float frontTime = 0;
    float rearTime = 0;
    int bulletCount = 0;
    float spineShootTime = 0;
    float spineFrontTime = 0;
    int bulletDamage = 0;
    int bulletId = 0;
    float scale = 0;
    float pos = 0;
};

struct BossLevelData : Row<BossLevelData> {
    int bossId = 0;
    std::shared_ptr<OutputData> output1;
    RowList<int> count1;
    std::shared_ptr<OutputData> output2;
    RowList<int> count2;
    // From here on the outputs are plain number lists, not loot rules with a count list like
    // `output1` and `output2`.
    RowList<int> output3;
    RowList<int> output4;
    int rankRewardID = 0;
};

struct BulletInfoData : Row<BulletInfoData> {
    int type = 0;
    RowText prefab;
    RowText hitEffect;
    RowText sound;
};
