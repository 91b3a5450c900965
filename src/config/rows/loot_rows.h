#pragma once

#include "config/row.h"

// Loot rules and the small records that other rows hold.

struct MapObjectData;

namespace GameProto {
enum Random_action : int;
}

/// One entry of a loot rule.
struct ObjectInfo {
    int itemType = 0;   // 1 board object, 2 loot table, 3 and 4 tag (island only)
    int itemIndex = 0;  // id or tag, by type
    int rate = 0;       // chance of 10000; a default entry needs none
};

/// An item with its count.
struct Article {
    int id = 0;
    int count = 0;
};

/// Loot rule: the first entry whose draw wins gives the object, else the default does.
struct OutputData {
    RowList<std::shared_ptr<ObjectInfo>> rateLootList{std::in_place};
    std::shared_ptr<ObjectInfo> defaultLoot;

    /// The drawn object, or none.
    RowPtr<MapObjectData> GetOutputResult() const;
    /// The drawn object, with each draw kept in the record of draws.
    RowPtr<MapObjectData> GetRandOutputResult(GameProto::Random_action action) const;

    /// Draws from the rule of a LootData row.
    static RowPtr<MapObjectData> GetObjectIndexFromLootTable(int id);
    static RowPtr<MapObjectData> GetRandObjectIndexFromLootTable(int id, GameProto::Random_action action);
};

/// Loot rule of the island, which also finds objects by a tag relative to the object that gives the loot.
struct OutPutQQData {
    RowList<std::shared_ptr<ObjectInfo>> rateLootList{std::in_place};
    std::shared_ptr<ObjectInfo> defaultLoot;  // its type also says how tags in the list are read

    /// The drawn object, or none; the target is the object that gives the loot.
    RowPtr<MapObjectData> GetOutputResult(int tagertId) const;
    RowPtr<MapObjectData> GetRandOutputResult(GameProto::Random_action action, int tagertId) const;
    /// Everything that the rule can give, one of each, to show it.
    std::vector<Article> GetOutputAllResult(int tagertId) const;

    static RowPtr<MapObjectData> GetObjectIndexFromLootTable(int id);
    static RowPtr<MapObjectData> GetRandObjectIndexFromLootTable(int id, GameProto::Random_action action);
    /// The object of this tag in the group of the target.
    static RowPtr<MapObjectData> GetTagTagertMapObjectData(int tagertId, int tag);
    /// The object of this tag in the group of the target; a target behind the island's progress counts as being of the
    /// current group.
    static RowPtr<MapObjectData> GetRandTagTagertMapObjectData(int tagertId, int tag);
};

/// A loot rule with a name, which entries of other rules lead to.
struct LootData : Row<LootData> {
    std::shared_ptr<OutputData> outputItems;
};

/// A creature skin that skin pieces can become.
struct RateItem {
    int id = 0;    // creature skin
    int rate = 0;  // unused
};

/// An interval of numbers.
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
