// Picks random objects by the loot rules of `loot_rows.h`, and random prizes for the lotteries in `activity_rows.h`.

#include <optional>

#include "config/island_schedule.h"
#include "config/random_mgr.h"
#include "config/rows/activity_rows.h"
#include "config/rows/island_rows.h"
#include "config/rows/loot_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/debug.h"
#include "protocol/messages.h"

using GameProto::Random_action;
using Object = RowPtr<MapObjectData>;

// Shared progress of the player, which only `GetRandTagTagertMapObjectData` reads here.
// `constinit` guarantees that it is initialized at compile time, before any dynamic initializer
// could use it.
constinit IslandSchedule islandSchedule;

namespace {
// The numbers are those of `ObjectInfo::itemType` in the table data, so they can't be renumbered
// here alone.
enum EntryType { kObject = 1, kLootTable = 2, kTagInGroup = 3, kTagOfProgress = 4 };

// Plain entries can be resolved without knowing which object gives the loot.
bool IsPlain(int type) {
    return type == kObject || type == kLootTable;
}

/// Decides by chance whether a loot entry wins. If `action` is set, the draws are also recorded in `RandomMgr`.
struct Draws {
    // Passed down into nested loot tables, so one recorded draw records the draws of all the
    // tables it leads to.
    std::optional<Random_action> action;

    bool Wins(const ObjectInfo& entry) const {
        // The comparison is strict, so an entry with rate 0 never wins.
        if (!action) return static_cast<int>(RandomMgr::Random().Next(RandomMgr::MAX_VALUE)) < entry.rate;
        if (!IsPlain(entry.itemType)) return false;
        // Stored with the draw, to tell whether the number decided about a loot table or an
        // object.
        const auto decides =
            entry.itemType == kLootTable ? GameProto::RANDOM_RESULT_LOOT_ID : GameProto::RANDOM_RESULT_OBJECT_ID;
        return RandomMgr::RandomRange(0, RandomMgr::MAX_VALUE, *action, decides) < entry.rate;
    }
};

/// Counts how deeply loot tables are nested, to stop tables that contain themselves.
class Nesting {
public:
    Nesting() { ++depth; }
    // The destructor lowers the count on every way out, including early returns, so a failed
    // lookup can't leave the depth raised.
    ~Nesting() { --depth; }
    bool IsTooDeep() const { return depth > 50; }

private:
    // Shared by all `Nesting` objects, because the recursion passes through several functions that
    // don't hand a depth to each other.
    static constinit inline int depth = 0;
};

// Closes the recursion: the table's rule goes through `Draw` and `Resolve`, which may call this
// function again for another table.
Object FromLootTable(int id, const Draws& draws) {
    // Must be a named variable: a temporary would be destroyed at once and wouldn't count during
    // the nested draw.
    const Nesting nesting;
    if (nesting.IsTooDeep()) {
        Debug::LogError("LootData " + std::to_string(id) + " leads back to itself");
        return nullptr;
    }
    const auto row = TableDataMgr::GetSingleLootData(id);
    if (!row || !row->outputItems) return nullptr;
    return draws.action ? row->outputItems->GetRandOutputResult(*draws.action) : row->outputItems->GetOutputResult();
}

/// Returns the object that a loot entry stands for. `target` is the object that gives the loot; only tags need it.
Object Resolve(int type, int index, int target, const Draws& draws) {
    switch (type) {
        case kObject:
            return TableDataMgr::GetSingleMapObjectData(index);
        case kLootTable:
            return FromLootTable(index, draws);
        case kTagInGroup:
            return OutPutQQData::GetTagTagertMapObjectData(target, index);
        case kTagOfProgress:
            return OutPutQQData::GetRandTagTagertMapObjectData(target, index);
        default:
            return nullptr;
    }
}

// Chances apply one after another. With two entries of rate 5000, the first wins in half of the
// cases, the second in a quarter, and the default gets the remaining quarter.
Object Draw(const OutputData& rule, const Draws& draws) {
    for (const auto& entry : rule.rateLootList) {
        // The first winner is final: if it resolves to null, the result is null and the default
        // isn't tried. `Wins` comes before `IsPlain`, so without recording even a tag uses up a
        // random number.
        if (entry && draws.Wins(*entry) && IsPlain(entry->itemType)) {
            return Resolve(entry->itemType, entry->itemIndex, 0, draws);
        }
    }
    const auto& last = rule.defaultLoot;
    return last && IsPlain(last->itemType) ? Resolve(last->itemType, last->itemIndex, 0, draws) : nullptr;
}

/// Returns how to look up the entry, or 0 if it gives nothing. For a tag, the type of the rule's default entry decides
/// this.
int TypeOf(const ObjectInfo& entry, const OutPutQQData& rule) {
    if (IsPlain(entry.itemType)) return entry.itemType;
    // For example, a tag entry of type 3 is looked up as type 4 if the default has type 4, and
    // gives nothing if the default is an object.
    const int type = rule.defaultLoot ? rule.defaultLoot->itemType : 0;
    return type == kTagInGroup || type == kTagOfProgress ? type : 0;
}

Object Draw(const OutPutQQData& rule, int target, const Draws& draws) {
    for (const auto& entry : rule.rateLootList) {
        if (!entry) continue;
        const int type = TypeOf(*entry, rule);
        // `Wins` can't record a draw for a tag, and returns false. So while draws are recorded, tags always win.
        const bool needsDraw = !draws.action || IsPlain(type);
        if (needsDraw && !draws.Wins(*entry)) continue;
        // Tested after the draw, so without recording an entry that gives nothing still uses up a
        // random number.
        if (type == 0) continue;
        return Resolve(type, entry->itemIndex, target, draws);
    }
    const auto& last = rule.defaultLoot;
    // The default is resolved by its own type, without `TypeOf` and without a draw.
    return last ? Resolve(last->itemType, last->itemIndex, target, draws) : nullptr;
}
}  // namespace

Object OutputData::GetOutputResult() const {
    return Draw(*this, {});
}
Object OutputData::GetRandOutputResult(Random_action action) const {
    return Draw(*this, {action});
}
Object OutputData::GetObjectIndexFromLootTable(int id) {
    return FromLootTable(id, {});
}
Object OutputData::GetRandObjectIndexFromLootTable(int id, Random_action action) {
    return FromLootTable(id, {action});
}

Object OutPutQQData::GetOutputResult(int tagertId) const {
    return Draw(*this, tagertId, {});
}
Object OutPutQQData::GetRandOutputResult(Random_action action, int tagertId) const {
    return Draw(*this, tagertId, {action});
}
Object OutPutQQData::GetObjectIndexFromLootTable(int id) {
    return FromLootTable(id, {});
}
Object OutPutQQData::GetRandObjectIndexFromLootTable(int id, Random_action action) {
    return FromLootTable(id, {action});
}

// Skips the chances of the rule's own entries, but a nested loot table still draws, without
// recording, so repeated calls can give different objects. Duplicates aren't merged.
std::vector<Article> OutPutQQData::GetOutputAllResult(int tagertId) const {
    std::vector<Article> all;
    const auto add = [&](int type, int index) {
        const Object object = Resolve(type, index, tagertId, {});
        // Also drops entries for which `TypeOf` gave 0, since `Resolve` returns null for them.
        if (!object) return;
        if (object->id == 0) Debug::Log("存在未零的物体");
        all.push_back({object->id, 1});
    };
    for (const auto& entry : rateLootList) {
        if (!entry) continue;
        const int type = TypeOf(*entry, *this);
        if (type == kTagInGroup) Debug::Log(std::to_string(tagertId) + "**" + std::to_string(entry->itemIndex));
        add(type, entry->itemIndex);
    }
    if (defaultLoot) add(defaultLoot->itemType, defaultLoot->itemIndex);
    return all;
}

Object OutPutQQData::GetTagTagertMapObjectData(int tagertId, int tag) {
    const Object target = TableDataMgr::GetSingleMapObjectData(tagertId);
    if (!target) return nullptr;
    Object last;
    // Goes through all rows without stopping, so a later match replaces an earlier one, even if
    // its own lookup gives null.
    for (const auto& row : TableDataMgr::GetAllGreenHillDatas()) {
        if (row->tag == tag && row->group == target->greenHillGroup)
            last = TableDataMgr::GetSingleMapObjectData(row->id);
    }
    return last;
}

Object OutPutQQData::GetRandTagTagertMapObjectData(int tagertId, int tag) {
    // Characters and buildings advance separately, so this border decides which half of the
    // schedule applies.
    constexpr int kFirstCharacterGroup = 9;
    const auto row = TableDataMgr::GetSingleGreenHillData(tagertId);
    const int group = row ? row->group : 0;
    const bool isCharacter = group >= kFirstCharacterGroup;
    const IslandSchedule& now = islandSchedule;
    if (group == 0) {
        Debug::LogWarning("物品" + std::to_string(tagertId) + " 没有组别信息但是在使用 3 4 的随机规则");
    } else if (group < (isCharacter ? now.playerScheduleGroup : now.buildingScheduleGroup)) {
        // Replaces the giver by an object of the current group, whose id is the type times 100
        // plus 1. With `playerScheduleType` 7, a character from an earlier group is replaced by
        // object 701. Objects of the current or a later group keep their own id.
        tagertId = (isCharacter ? now.playerScheduleType : now.buildingScheduleType) * 100 + 1;
    }
    return GetTagTagertMapObjectData(tagertId, tag);
}

std::shared_ptr<LotteryItemData> LotteryOutputData::GetOutputResult() {
    // Summed again for each draw, so changed rates take effect. Null prizes add nothing.
    totalRate = 0;
    for (const auto& prize : lotteryItemDatas) totalRate += prize ? prize->rate : 0;
    const int drawn = static_cast<int>(RandomMgr::Random().Next(1, totalRate));
    int currentRate = 0;
    for (const auto& prize : lotteryItemDatas) {
        // Each prize owns a stretch as long as its rate. With rates 30 and 70, a drawn 29 gives
        // the first prize and 30 the second.
        currentRate += prize ? prize->rate : 0;
        if (drawn < currentRate) return prize;
    }
    return nullptr;
}
