#pragma once

#include "config/row.h"

// Loot rules and the small records that other rows hold.

struct MapObjectData;

namespace GameProto {
enum Random_action : int;
}

/// One entry of a loot rule.
struct ObjectInfo {
    // 1 board object, 2 loot table. Only on the island: 3 a tag, 4 a tag that depends on the island's progress.
    int itemType = 0;
    int itemIndex = 0;  // id or tag, depending on `itemType`
    int rate = 0;       // chance out of 10000, not used in a default entry
};

/// An item with its count.
struct Article {
    int id = 0;
    int count = 0;
};

/// Loot rule: the entries are drawn in order, and the first that succeeds gives the object. If none does, the default
/// entry gives it.
struct OutputData {
    RowList<std::shared_ptr<ObjectInfo>> rateLootList{std::in_place};
    std::shared_ptr<ObjectInfo> defaultLoot;

    /// Returns the drawn object, or null.
    RowPtr<MapObjectData> GetOutputResult() const;
    /// Like `GetOutputResult`, but records each draw under `action`.
    RowPtr<MapObjectData> GetRandOutputResult(GameProto::Random_action action) const;

    /// Draws from the rule of a LootData row.
    static RowPtr<MapObjectData> GetObjectIndexFromLootTable(int id);
    static RowPtr<MapObjectData> GetRandObjectIndexFromLootTable(int id, GameProto::Random_action action);
};

/// Loot rule of the island. Its entries can also name a tag, which stands for an object of the same island group as the
/// object that gives the loot.
struct OutPutQQData {
    RowList<std::shared_ptr<ObjectInfo>> rateLootList{std::in_place};
    // The type of this entry also decides how the tags in the list are resolved.
    std::shared_ptr<ObjectInfo> defaultLoot;

    /// Returns the drawn object, or null. `tagertId` is the object that gives the loot.
    RowPtr<MapObjectData> GetOutputResult(int tagertId) const;
    RowPtr<MapObjectData> GetRandOutputResult(GameProto::Random_action action, int tagertId) const;
    /// Returns one of each object that the rule can give, for display.
    std::vector<Article> GetOutputAllResult(int tagertId) const;

    static RowPtr<MapObjectData> GetObjectIndexFromLootTable(int id);
    static RowPtr<MapObjectData> GetRandObjectIndexFromLootTable(int id, GameProto::Random_action action);
    /// Returns the object with this tag in the same island group as the object `tagertId`.
    static RowPtr<MapObjectData> GetTagTagertMapObjectData(int tagertId, int tag);
    /// Like `GetTagTagertMapObjectData`, but if the group of `tagertId` is behind the island's progress, uses the group
    /// that the player has reached.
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
