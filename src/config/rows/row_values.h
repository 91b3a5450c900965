#pragma once

// Enums that several features share, for numbers in config rows.

enum class Rarity : int { Common = 1, UnCommon, Rare, Mythic, Epic, Legend, Ancient };

/// Groups of the collection handbook.
enum class Handbook : int { Resources = 1, Miracle, Building, Chest, Monster, Other, Anniversary = 9 };
enum class HandbookStatus : int { Locked, UnlockButNoClick, Unlocked };

/// Tells which side can destroy a board object: enemies or the player's creatures.
enum class DestructType : int { CannotBeDestroy, DestroyedByEnemy, DestroyedByAlly };

/// Role of a creature.
enum class MonsterType : int { None, Normal, Harvester, Builder, Attacker, Defender };

enum class WeatherEnum : int { SunnyDay, RainyDay, Windy, Night, Null = 10 };

/// How the player can unlock an area of the home map.
enum class MapUnlockDataType : int {
    MonsterPowerUnlock = 1,
    ConsumeDiamondUnlock,
    RechargeUnlock,
    MajorActivityB_ScoreUnlock,
    WhateverRechargeOrReachLevel,
};

/// Bit flags of `NonObjectData::way`: on which maps and by which actions a currency can drop.
enum class NonObjectType : int {
    BaseCamp = 1,
    Chapter = 2,
    EventTemplact = 4,
    Click = 8,
    Collect = 16,
    Derivative = 32,
    Destory = 64,
    Merge = 128,
};

/// The kinds of event that advance a task.
enum class TaskType : int {
    Merge = 1,
    Collect,
    FiveMerge,
    Get,
    PlaceMonster,
    Have,
    Click,
    HavePurifiedTerrain,
    PurifyTerrain,
    NaturalDeath,
    PurifyAllTerrain,
    MergeOnDeathTrap,
    GetScore,
    PurifyTerrainWithMerge,
    Destroy,
    Kill,
    EggShopBuy,
    AnyChapterPass,
    LeagueDonateCount,
    LeagueDonateValueCount,
    VIPShopBuy,
    LuckyDraw,
    CumulativeOnline,
    AnyCollect,
    AnyMerge,
    PlunderCumulativeDamage,
    PlunderSingleDamage,
    PlunderWinCount,
    BossCumulativeDamage,
    BossSingleDamage,
    BossAttackCount,
    WeatherChanged,
};
