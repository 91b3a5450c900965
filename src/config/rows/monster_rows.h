#pragma once

#include "config/row.h"

// Creatures, enemies, bosses and their projectiles.

struct OutputData;
struct RateItem;

/// Abilities of a creature. The id is that of its board object.
struct MonsterAttributesData : Row<MonsterAttributesData> {
    RowText typeName;      // unused
    RowList<int> yokeTag;  // bonds that it can belong to (YokeBonusData)
    int type = 0;          // role, a `MonsterType`
    int dragonPower = 0;   // added to the total creature power of the home map
    int ap = 0;            // action points
    float moveSpeed = 0;
    float weightSpeed = 0;          // speed while carrying
    float collectRate = 0;          // factor of the harvest time: smaller is faster
    int collectCritRate = 0;        // chance out of 10000 that a harvest in a raid counts twice
    float buildRate = 0;            // factor of the build time: smaller is faster
    int fightingValue = 0;          // combat power
    int unitDamage = 0;             // damage, used only to sort line-ups
    int bloodVolume = 0;            // hit points
    RowList<float> attackDistance;  // [min, max]
    float bulletSpeed = 0;
    float frontTime = 0;       // seconds to wait before an attack
    float rearTime = 0;        // seconds to wait after an attack
    int bulletCount = 0;       // for each attack
    float spineShootTime = 0;  // seconds during which the bullets are fired
    float spineFrontTime = 0;  // seconds of the animation before the first bullet
    int bulletDamage = 0;
    RowList<int> diagram;  // the five values of the ability chart, in thousandths
    int bulletId = 0;
    RowList<int> skinBulletId;  // pairs of skin and bullet, for skins with a bullet of their own
    RowList<int> targetPos;     // position in the evolution window
    // bonus on attack and hit points of all the player's creatures once this one is unlocked in the handbook, in
    // 1/100000
    int chainBonus = 0;
};

/// A recipe that turns several creatures into a new one.
struct MonsterEvolveData : Row<MonsterEvolveData> {
    int target = 0;
    RowList<int> material;        // three pairs of creature and count
    RowList<int> evolveMaterial;  // item and count
    int icon = 0;                 // object whose picture represents the evolution
};

/// A portal that produces creatures, preferably of certain roles.
struct MonsterPortalData : Row<MonsterPortalData> {
    RowList<int> typeList;  // values of `MonsterType`
};

/// Unused.
struct MonsterUpgradeData : Row<MonsterUpgradeData> {
    int type = 0;
    RowList<int> consumable;
};

/// A creature skin. Default skins have no row; their id is the creature's `objectType` * 10.
struct MonsterSkinData : Row<MonsterSkinData> {
    int monsterType = 0;   // `objectType` of the creatures that can wear it
    RowText monsterName;   // unused
    int name = 0;          // text id
    int describe = 0;      // text id
    int story = 0;         // text id
    int improveRatio = 0;  // unused
    int lotteryShow = 0;   // rarity that windows show for the skin
};

/// Pieces from which the player can make a creature skin.
struct MonsterSkinPieceData : Row<MonsterSkinPieceData> {
    int monsterType = 0;  // unused
    RowText monsterName;  // unused
    int name = 0;         // text id
    int describe = 0;     // text id
    int mergeNeedCount = 0;
    // the skin that can be made from these pieces; the list must have exactly one entry
    RowList<std::shared_ptr<RateItem>> mergeSkinList;
    int quality = 0;  // a `Rarity`
};

/// A bond between creatures that fight together.
struct YokeBonusData : Row<YokeBonusData> {
    int yokeName = 0;       // text id
    int describeText = 0;   // text id
    int yokeDetail = 0;     // text id
    bool launched = false;  // true if players can already use this bond; other bonds have no effect
    int activateCount = 0;  // different creatures needed
    float attackBonus = 0;  // a fraction
    float healthBonus = 0;  // a fraction
};

/// A level of the merge-egg activity.
struct MergeEggActivityTaskData : Row<MergeEggActivityTaskData> {
    RowList<int> target;     // creatures that count for this level when they appear on the home map
    RowList<int> needNum;    // total number of creatures needed for each step
    int quality = 0;         // merging creature eggs of this rarity can also give the activity's egg
    RowList<int> rewardNum;  // number of rewards for each step
    int text = 0;            // unused
    int eggRate = 0;         // chance out of 10000 of the activity's egg when merging eggs of rarity `quality`
};

/// An enemy on chapter maps; the id is that of its board object.
struct EnemyData : Row<EnemyData> {
    RowList<int> stayTime;          // unused
    int breakEventRate = 0;         // relative chance that its next action is an attack
    int polluteEventRate = 0;       // relative chance that its next action is pollution
    int deadLandID = 0;             // `DeadLandData` id of the cells that it pollutes
    int polluteTime = 0;            // seconds
    RowList<float> attackDistance;  // [min, max]
    float moveSpeed = 0;
    float bulletSpeed = 0;
    float frontTime = 0;       // seconds to wait before an attack
    float rearTime = 0;        // seconds to wait after an attack
    int bulletCount = 0;       // for each attack
    float spineShootTime = 0;  // seconds during which the bullets are fired
    int bulletDamage = 0;
    int bulletId = 0;
};

/// The boss of one level of the alliance boss war.
struct BossAttributesData : Row<BossAttributesData> {
    int bossId = 0;  // its board object
    int type = 0;    // role, a `MonsterType`
    float moveSpeed = 0;
    std::int64_t bloodVolume = 0;   // hit points
    RowList<float> attackDistance;  // [min, max]
    float bulletSpeed = 0;
    float frontTime = 0;       // despite the name, seconds to wait after an attack
    float rearTime = 0;        // has no effect
    int bulletCount = 0;       // for each attack
    float spineShootTime = 0;  // seconds during which the bullets are fired
    float spineFrontTime = 0;  // seconds of the animation before the first bullet
    int bulletDamage = 0;
    int bulletId = 0;
    float scale = 0;  // size on the screen
    float pos = 0;    // vertical position on the screen
};

/// A level of the alliance boss war and the rewards of each attack.
struct BossLevelData : Row<BossLevelData> {
    int bossId = 0;  // row of BossAttributesData
    std::shared_ptr<OutputData> output1;
    RowList<int> count1;  // [min, max)
    std::shared_ptr<OutputData> output2;
    RowList<int> count2;   // [min, max)
    RowList<int> output3;  // item and count
    RowList<int> output4;  // item and count
    int rankRewardID = 0;  // `rankID` of LeagueBossRankData
};

/// A projectile of creatures and enemies.
struct BulletInfoData : Row<BulletInfoData> {
    int type = 0;    // 0 ordinary, 4 falls onto the target, 5 shows its hit effect at a random angle
    RowText prefab;  // template from which the projectile is created
    RowText hitEffect;
    RowText sound;
};

/// A creature that sleeps in a building.
struct MonsterIDData {
    int id = 0;
    int only_id = 0;  // unique on the map
};
