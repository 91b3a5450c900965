/*
 * Keeps the player's handbook list and picks groups to merge from it. `InitData` counts the totals
 * over all creatures and calls `StartNewSort`, which refills the list by type, filters it, sorts
 * it, indexes merge partners by kind and then raises `Event_SortChange`. The shared `State` holds
 * raw pointers in the list, so it has to be rebuilt after creatures leave, whereas the partner
 * index uses pooled references that are tested when a group is picked. The partners offered are
 * therefore creatures that passed the filters.
 */
#include "features/creatures/handbook/monster_illustration_msg_model.h"

#include <algorithm>
#include <optional>
#include <set>
#include <string_view>
#include <unordered_map>
#include <utility>

#include "config/rows/creature_row.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/player_state.h"
#include "engine/device/preferences.h"
#include "engine/scene/pooled_ref.h"
#include "features/creatures/handbook/monster_hand_book_sort.h"
#include "map/board/map_mgr.h"
#include "map/creatures/creature_support.h"
#include "map/creatures/looks/creature_display.h"
#include "map/creatures/monster_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/object_enums.h"
#include "storage/player_profile.h"

namespace {
using Creatures = MonsterIllustrationMsgModel::Creatures;
constexpr std::size_t kSmallGroup = 3, kLargeGroup = 5;
constexpr int kCanMerge = 2, kCanMergeFive = 3;
constexpr std::string_view kShowMergeKey = "ShowMerge";

struct Listing {
    std::optional<MonsterHandBookSort> sort;
    Creatures creatures;
    /// the creatures in the list that can merge, grouped by kind (`MapObject::Id`)
    std::unordered_map<int, std::vector<PooledRef<MapObject>>> partners;
    bool showMerge = false;
};
Listing& State() {
    static auto& listing = PlayerState<Listing>();
    return listing;
}

/// Visits each creature once, even if it is in both lists.
void ForEachCreature(const auto& visit) {
    for (MapObject* creature : MonsterMgr::AllMapMonsterList()) visit(*creature);
    for (MapObject* creature : MonsterMgr::AllAnniversaryMonsterList()) {
        if (!MonsterMgr::HasMonster(creature->MonsterOnlyId())) visit(*creature);
    }
}

// Has to run again after the list changes, since the index is not updated with it. Each group
// keeps the order of the list.
void FindPartners() {
    State().partners.clear();
    for (MapObject* creature : State().creatures) {
        if (IsFreeToMerge(*creature)) State().partners[creature->Id()].emplace_back(creature);
    }
}

std::size_t CountPartners(int id) {
    // `find` avoids the empty entry that `operator[]` would add for an unknown kind.
    const auto found = State().partners.find(id);
    return found == State().partners.end() ? 0 : found->second.size();
}

/// Removes all creatures of a kind from the list if there are fewer than `size`, or if one of them cannot merge now.
void KeepKindsWithGroup(std::size_t size) {
    FindPartners();
    // Collect the kinds first and erase afterwards, so that one busy creature also removes those
    // of its kind visited before it. With size 3, four equal creatures of which one is busy leave
    // three free, yet the whole kind goes.
    std::set<int> without;
    for (const MapObject* creature : State().creatures) {
        if (!IsFreeToMerge(*creature) || CountPartners(creature->Id()) < size) without.insert(creature->Id());
    }
    std::erase_if(State().creatures, [&](const MapObject* creature) { return without.contains(creature->Id()); });
}

/// Returns the sort key, and a second key for ties.
std::pair<int, int> KeysOf(const MapObject& creature, MonsterllustrationItemSortEnum rule, bool descending) {
    switch (rule) {
        using enum MonsterllustrationItemSortEnum;
        case Level:
            return {creature.BasicData()->level, creature.Id()};
        case Rarity:
            return {creature.BasicData()->rarity, creature.Id()};
        case MonsterPower:
            return {creature.DragonPower(), creature.Id()};
        case Power:
            // In descending order, ties are decided by the last two digits of the id: 2312 and
            // 2407 give 12 and 7, so 2312 comes first although its id is smaller. Ascending order
            // compares whole ids.
            return {creature.FightingValue(), descending ? creature.Id() % 100 : creature.Id()};
    }
    return {};
}

void Sort(const MonsterHandBookSort& settings) {
    const bool descending = settings.upAndDown == -1;
    std::ranges::stable_sort(State().creatures, [&](const MapObject* a, const MapObject* b) {
        const auto first = KeysOf(*a, settings.sortRule, descending),
                   second = KeysOf(*b, settings.sortRule, descending);
        // Comparing the pairs reverses the tie key along with the main key. Both operators are
        // strict, as the sort requires, and creatures with equal pairs keep the order in which
        // they were gathered.
        return descending ? first > second : first < second;
    });
}
}  // namespace

void MonsterIllustrationMsgModel::Initialize() {
    // Restore once, so that later calls do not overwrite changes made through `sort()`.
    if (State().sort) return;
    const auto stored = PlayerProfile::LoadMonsterSort();
    MonsterHandBookSort& settings = State().sort.emplace();
    settings.sortRule = stored->sortRule;
    settings.upAndDown = stored->upAndDown;
}

MonsterHandBookSort& MonsterIllustrationMsgModel::sort() {
    Initialize();
    return *State().sort;
}

const Creatures& MonsterIllustrationMsgModel::currentOperatingMonsterList() {
    return State().creatures;
}

void MonsterIllustrationMsgModel::InitData() {
    total = allDragonPower = 0;
    ForEachCreature([](const MapObject& creature) {
        ++total;
        allDragonPower += creature.DragonPower();
    });
    StartNewSort();
}

void MonsterIllustrationMsgModel::GetMonsterTypeData(const std::vector<int>& roles) {
    State().creatures.clear();
    ForEachCreature([&](MapObject& creature) {
        if (IsListed(roles, static_cast<int>(creature.MonsterEnumType()))) State().creatures.push_back(&creature);
    });
}

void MonsterIllustrationMsgModel::StartNewSort() {
    const MonsterHandBookSort& settings = sort();
    GetMonsterTypeData(settings.selectTypeList);
    std::erase_if(State().creatures, [&](const MapObject* creature) {
        return !IsListed(settings.selectLevelList, creature->BasicData()->level);
    });
    if (settings.selectMerge == kCanMerge) KeepKindsWithGroup(kSmallGroup);
    if (settings.selectMerge == kCanMergeFive) KeepKindsWithGroup(kLargeGroup);
    std::erase_if(State().creatures, [&](const MapObject* creature) {
        return !IsListed(settings.selectRaityList, creature->BasicData()->rarity) ||
               !IsListed(settings.selectYokeList, LaunchedBond(creature->Id(), 0));
    });
    Sort(settings);
    // Index again after the last filter and the sort, and before the event, because its handlers
    // scroll and draw cards by this index.
    FindPartners();
    Event_SortChange();
    PlayerProfile::SaveMonsterSort(settings);
}

// --- merging from the list

Creatures MonsterIllustrationMsgModel::GetOneMonsterMergeList(MapObject& target) {
    if (!IsFreeToMerge(target)) return {};
    Creatures group{&target}, kept;
    // The index can include the target itself, so it is skipped here. Spare creatures join the
    // group at once, and the others wait in `kept` to be used last.
    for (const PooledRef<MapObject>& partner : State().partners[target.Id()]) {
        if (group.size() == kLargeGroup) break;
        if (!partner || partner.Get() == &target || !IsFreeToMerge(*partner)) continue;
        (IsSpare(*partner) ? group : kept).push_back(partner.Get());
    }
    PutSpareFirst(kept);
    group.insert(group.end(), kept.begin(), kept.end());
    // Cuts to 5, 3 or nothing: a group of 7 becomes 5, 4 becomes 3, and 2 becomes empty. The end
    // is cut, so kept creatures drop out before spare ones.
    const std::size_t size = group.size() < kLargeGroup ? kSmallGroup : kLargeGroup;
    group.resize(group.size() < size ? 0 : size);
    return group;
}

int MonsterIllustrationMsgModel::GetOneMonsterCanMergeIndex() {
    const Creatures& list = State().creatures;
    // Search the whole list for a five before trying threes: with a three at index 0 and a five at
    // index 7, the result is 7.
    for (const std::size_t size : {kLargeGroup, kSmallGroup}) {
        const auto first = std::ranges::find_if(list, [size](const MapObject* creature) {
            return IsFreeToMerge(*creature) && CountPartners(creature->Id()) >= size;
        });
        if (first != list.end()) return static_cast<int>(first - list.begin());
    }
    return -1;
}

void MonsterIllustrationMsgModel::StartMergeMonster(const Creatures& group) {
    // `front()` below needs at least one member.
    if (group.empty()) return;
    for (MapObject* member : group) member->SwitchStatus(StatusName::MergeAnimationStatus);
    group.front()->Merge(group);
}

int MonsterIllustrationMsgModel::GetMergeMount() {
    int groups = 0;
    for (const auto& [id, objects] : MapMgr::entityMapObjectDic()) {
        const auto row = TableDataMgr::GetSingleMapObjectData(id);
        if (!row || !IsCreature(*row) || !row->canMerge) continue;
        const auto atHome =
            std::ranges::count_if(objects, [](const MapObject* each) { return !each->IsInAnniversary(); });
        // Divide for each kind separately: 7 of one and 4 of another give 1 + 0 groups, not 11 / 5
        // = 2.
        groups += static_cast<int>(atHome) / static_cast<int>(kLargeGroup);
    }
    return groups;
}

bool MonsterIllustrationMsgModel::ShowMerge() {
    if (Preferences::Has(kShowMergeKey)) return State().showMerge;
    Preferences::SetInt(kShowMergeKey, 0);
    return false;
}

void MonsterIllustrationMsgModel::SetShowMerge(bool show) {
    State().showMerge = show;
    Preferences::SetInt(kShowMergeKey, show ? 1 : 0);
}
