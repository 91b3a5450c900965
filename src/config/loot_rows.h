/*
 * Defines loot rules, their entries and small value records. A rule holds a default entry and a
 * list of rated entries. Converters fill several of these structs by position, so the order of
 * their members matters.
 */
#pragma once

#include "config/row.h"

// Loot rules and the small records that other rows hold.

struct ObjectInfo {
    int itemType = 0;
    int itemIndex = 0;
    int rate = 0;
};

struct OutputData {
    // Constructed in place, because code loops over this list even when a rule was left without
    // entries.
    RowList<std::shared_ptr<ObjectInfo>> rateLootList{std::in_place};
    // Stays null when a cell has fewer than two numbers, so check it before use.
    std::shared_ptr<ObjectInfo> defaultLoot;
};

struct OutPutQQData {
    RowList<std::shared_ptr<ObjectInfo>> rateLootList{std::in_place};
    std::shared_ptr<ObjectInfo> defaultLoot;
};

struct LootData : Row<LootData> {
    std::shared_ptr<OutputData> outputItems;
};

struct OutputGroupData : Row<OutputGroupData> {
    int tag = 0;
    RowList<int> group;
    int stepNumber = 0;
};

struct IdRate {
    int id = 0;
    int rate = 0;
};

struct RateItem {
    int id = 0;
    int rate = 0;
};

struct Range {
    float min = 0;
    float max = 0;
};

struct Article {
    int id = 0;
    int count = 0;
};
