#pragma once

#include "config/row.h"

// Loot rules and the small records that other rows hold.

struct MapObjectData;

namespace GameProto {
enum Random_action : int;
}

/// One entry of a loot rule.
struct ObjectInfo {
    // 1: board object. 2: loot table. 3 and 4, only in `OutPutQQData`: a tag, which is looked up by
    // `GetTagTagertMapObjectData` (3) or `GetRandTagTagertMapObjectData` (4). The type of a rule's `defaultLoot`
    // decides between 3 and 4 for all its tags.
    int itemType = 0;
    int itemIndex = 0;  // id or tag, depending on `itemType`
    int rate = 0;       // chance out of 10000, not used in a default entry
};

/// An item with its count.
struct Article {
    int id = 0;
    int count = 0;
};

/// Loot rule: the entries are tried in order, each with its own chance. If none succeeds, the default entry is used.
struct OutputData {
    RowList<std::shared_ptr<ObjectInfo>> rateLootList{std::in_place};
    std::shared_ptr<ObjectInfo> defaultLoot;

    /// Returns a random object by this rule, or null.
    RowPtr<MapObjectData> GetOutputResult() const;
    /// Like `GetOutputResult`, but also records the draws in `RandomMgr`.
    RowPtr<MapObjectData> GetRandOutputResult(GameProto::Random_action action) const;

    /// Returns a random object from the loot table `id` (a LootData row), or null.
    static RowPtr<MapObjectData> GetObjectIndexFromLootTable(int id);
    static RowPtr<MapObjectData> GetRandObjectIndexFromLootTable(int id, GameProto::Random_action action);
};

/// Loot rule of the island. Its entries can also name a `GreenHillData::tag` instead of an object.
struct OutPutQQData {
    RowList<std::shared_ptr<ObjectInfo>> rateLootList{std::in_place};
    // Tags in `rateLootList` are looked up by the `itemType` of this entry, not by their own.
    std::shared_ptr<ObjectInfo> defaultLoot;

    /// Returns a random object by this rule, or null. `tagertId` is the object that gives the loot.
    RowPtr<MapObjectData> GetOutputResult(int tagertId) const;
    RowPtr<MapObjectData> GetRandOutputResult(GameProto::Random_action action, int tagertId) const;
    /// Returns one object for each entry, to show what the loot may be. A loot table is represented by a random object.
    std::vector<Article> GetOutputAllResult(int tagertId) const;

    static RowPtr<MapObjectData> GetObjectIndexFromLootTable(int id);
    static RowPtr<MapObjectData> GetRandObjectIndexFromLootTable(int id, GameProto::Random_action action);
    /// Returns the object that has this `GreenHillData::tag` and the same `GreenHillData::group` as the object
    /// `tagertId`. If there are several, returns the last one.
    static RowPtr<MapObjectData> GetTagTagertMapObjectData(int tagertId, int tag);
    /// Like `GetTagTagertMapObjectData`, but if `tagertId` belongs to an earlier group than the player's current one,
    /// uses the current group.
    static RowPtr<MapObjectData> GetRandTagTagertMapObjectData(int tagertId, int tag);
};

/// A loot rule with an id, so that entries of other rules can refer to it.
struct LootData : Row<LootData> {
    std::shared_ptr<OutputData> outputItems;
};

/// A creature skin that can be made from skin pieces.
struct RateItem {
    int id = 0;    // creature skin
    int rate = 0;  // unused
};

struct Range {
    float min = 0;
    float max = 0;
};

/// Unused.
struct IdRate {
    int id = 0;
    int rate = 0;
};

/// Unused.
struct OutputGroupData : Row<OutputGroupData> {
    int tag = 0;
    RowList<int> group;
    int stepNumber = 0;
};
