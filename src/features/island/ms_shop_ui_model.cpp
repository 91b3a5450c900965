/*
 * Keeps the goods of the island's shop as one list per tab in the player's state. A load builds
 * the entries from the table, subtracts the purchases that the server has recorded and starts the
 * restock timer. When the timer ends, the lists are rebuilt and, if a period is configured, it
 * starts again. In between, `FollowSchedule` moves existing entries along with the island's
 * progress. A rebuild makes new entry objects, so an entry held from before must be looked up
 * again by its row id.
 */
#include "features/island/ms_shop_ui_model.h"

#include "config/island_schedule.h"
#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/player/player_state.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "features/island/island_tools.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_hand_book_model.h"
#include "features/island/ms_model.h"
#include "features/island/pieces/island_piece.h"
#include "map/board/map_mgr.h"
#include "protocol/messages.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/windows/ui_base.h"
#include "ui/windows/ui_mgr.h"

using enum MountainsShopTag;

namespace {

bool SellsNeedlessChips(const GreenHillShopData& row) {
    constexpr int kFirstRowOfChips = 501, kLastRowOfChips = 503;
    // These rows leave the shop once `AllPlayerHas` is true. `BuildData` and `FollowSchedule`
    // share this test, so a rebuild does not bring them back.
    return row.id >= kFirstRowOfChips && row.id <= kLastRowOfChips && MSHandBookModel::AllPlayerHas();
}

// Covers goods that come too late and goods that come too early. Building rows up to 418 go once
// the schedule index reaches 3, unless they have an `advancedTag`. Rows with index 113 stay out
// while the islanders' schedule group is 9.
bool IsOutgrown(const GreenHillShopData& row) {
    constexpr int kEarlyChains = 3, kLastEarlyRow = 418, kTagOfLaterIslanders = 113, kFirstIslanders = 9;
    const MountainsShopTag tab{row.type};
    if (tab == BuildingMaterials)
        return MSModel::buildingScheduleIndex >= kEarlyChains && row.id <= kLastEarlyRow && !row.advancedTag;
    if (tab != Other) return false;
    const bool isTooEarly = row.index == kTagOfLaterIslanders && islandSchedule.playerScheduleGroup == kFirstIslanders;
    return isTooEarly || SellsNeedlessChips(row);
}

/// True if the building is on the island and has all its stars.
bool IsComplete(int objectId) {
    const MapObject* object = MapMgr::GetMapObjectEntityByIDForUnlock(objectId);
    // A building that is not on the board counts as incomplete. One without a first upgrade row
    // has nothing left to gain and counts as complete.
    return object && (IslandPiece::Of(*object).IsTopMapObject() || !MSModel::GetUpgradeData(objectId, 1));
}

bool BecomesAnother(int miracleId) {
    const auto row = MSModel::GetUpgradeData(miracleId, 1);
    return row && row->targetItem != 0;
}

void ResolveAgainIfBehind(MSShopData& entry, int presentGroup) {
    const auto goods = TableDataMgr::GetSingleGreenHillData(entry.id);
    // Goods of group 3 are chosen anew when the present group is 4, but stay when it is 3. An
    // unknown `id` is left alone.
    if (goods && goods->group < presentGroup) entry.RefreshBuildData();
}

}  // namespace

void MSShopUIModel::Initialize() {
    UIMgr::Event_UIHide.Add(&Event_UIHideHandler);
}

void MSShopUIModel::LoadDataFromServer(const GameProto::Davidiv_shop_data& data) {
    // Ends the timer of an earlier load before its end time is replaced.
    timeFormData.StopTiming();
    timeFormData.overTimeStamp = data.refresh_time();
    timeFormData.StartTiming([] { TimeOverCallBack(); });
    // Must come before the loop, which subtracts purchases from full amounts.
    BuildData();
    for (const auto& [rowId, bought] : data.buy_record()) {
        const Entry entry = Find(static_cast<int>(rowId));
        // Purchases of rows that are no longer offered are ignored. Unlimited rows keep their 1,
        // which `IsFree` needs.
        if (!entry || entry->data->buyCount == 0) continue;
        // With 5 left and 7 bought, the result is 0, not -2.
        entry->remainderAmount =
            static_cast<int>(std::max<std::int64_t>(std::int64_t{entry->remainderAmount} - bought, 0));
    }
}

void MSShopUIModel::TimeOverCallBack() {
    BuildData();
    // The purchase in progress still points to an entry from before the rebuild. It becomes null
    // if its row is no longer offered.
    if (isBuyingData) isBuyingData = Find(isBuyingData->data->id);
    Event_ShopTimeOver();
    const std::int64_t period = std::int64_t{ConstValueMgr::ValueOf(ConstValues::DavidivShopRefreshCd)} * 1000;
    if (period < 1) return;
    // Add whole periods to the old end, as the server does, because the device may have slept since then.
    const std::int64_t now = TimerMgr::MServerTimestampLong();
    // With an old end of 1000, a period of 3000 and a present time of 10500, the remainder is 500.
    // The new end is 10500 + 3000 - 500 = 13000, four whole periods after the old one.
    timeFormData.overTimeStamp = now + period - (now - timeFormData.overTimeStamp) % period;
    timeFormData.StartTiming([] { TimeOverCallBack(); });
}

void MSShopUIModel::Event_UIHideHandler(UIBase& hidden) {
    if (!island::IsPlayed() || hidden.Name() != "MSShopUI") return;
    // The exchange empties the list first, so each effect plays once, when the shop closes and the
    // board can be seen.
    for (const auto& bought : std::exchange(showVfxMapObjectList, {})) {
        if (bought) VFXMgr::PlayItemShowEffect(bought->Object());
    }
}

// --- the lists

OrderedMap<MountainsShopTag, MSShopUIModel::Entries>& MSShopUIModel::addDataDic() {
    static auto& tabs = PlayerState<OrderedMap<MountainsShopTag, Entries>>();
    return tabs;
}

const MSShopUIModel::Entries& MSShopUIModel::EntriesOf(MountainsShopTag tab) {
    static constinit const Entries none;
    // A tab without entries gives a shared empty list, and no key is added to the map.
    return addDataDic().contains(tab) ? addDataDic().at(tab) : none;
}

MSShopUIModel::Entry MSShopUIModel::Find(int rowId) {
    for (const auto& [tab, entries] : addDataDic()) {
        const auto found = std::ranges::find(entries, rowId, [](const Entry& entry) { return entry->data->id; });
        if (found != entries.end()) return *found;
    }
    return nullptr;
}

void MSShopUIModel::BuildData() {
    addDataDic().clear();
    for (const auto& row : TableDataMgr::GetAllGreenHillShopDatas()) {
        if (IsOutgrown(*row) || !CheckShopCanUse(*row)) continue;
        const auto entry = std::make_shared<MSShopData>();
        entry->data = row;
        // An unlimited row gets 1 as a marker, because `IsFree` requires at least one left.
        entry->remainderAmount = row->buyCount == 0 ? 1 : row->buyCount;
        entry->RefreshBuildData();
        // A `kByTag` entry has id 0 if no object fits the player's progress, and is then not
        // offered.
        if (entry->GoodsId() != 0) addDataDic()[MountainsShopTag{row->type}].push_back(entry);
    }
}

bool MSShopUIModel::CheckShopCanUse(const GreenHillShopData& row) {
    if (MSGloryModel::GloryLevel() < row.needfindLevel) return false;
    // `GetHandBookUnLockState` returns true for a locked or unknown object, hence the negation. A
    // required item of 0 means no condition.
    return row.unlockneedItem == 0 || !MSHandBookModel::GetHandBookUnLockState(row.unlockneedItem);
}

void MSShopUIModel::FollowSchedule(MountainsShopTag tab) {
    if (!addDataDic().contains(tab)) return;
    Entries& entries = addDataDic().at(tab);
    if (tab == BuildingMaterials) {
        for (const Entry& entry : entries) ResolveAgainIfBehind(*entry, islandSchedule.buildingScheduleGroup);
        // Runs after the entries have caught up with the schedule, so that it tests the chains
        // that are now on sale.
        CheckAndChangeBuildShopData();
    } else if (tab == Other) {
        for (const Entry& entry : entries) ResolveAgainIfBehind(*entry, islandSchedule.playerScheduleGroup);
        std::erase_if(entries, [](const Entry& entry) { return SellsNeedlessChips(*entry->data); });
    }
}

void MSShopUIModel::CheckAndChangeBuildShopData() {
    if (!addDataDic().contains(BuildingMaterials)) return;
    Entries& entries = addDataDic().at(BuildingMaterials);
    // Loops over a copy, because entries may be erased from the real list on the way.
    for (const Entry& entry : Entries(entries)) {
        const auto [tops, chains] = MSHandBookModel::GetEndListID(entry->id);
        if (tops.empty()) return;
        const auto unfinished = std::ranges::find_if_not(tops, IsComplete);
        // The entry's own chain is still unfinished, so its goods are still needed.
        if (unfinished == tops.begin()) continue;
        // Keeps the last two digits and takes the type from the first unfinished chain: 40103 with
        // type 405 becomes 3 + 40500 = 40503. If all chains are finished, 0 leads to removal.
        const int moved = unfinished == tops.end() ? 0 : entry->id % 100 + chains[unfinished - tops.begin()] * 100;
        if (TableDataMgr::GetSingleGreenHillData(moved)) {
            Debug::LogFormat("原ID{0}更改ID为{1}", entry->id, moved);
            entry->id = moved;
        } else {
            Debug::LogFormat("未找到移除:{0}", entry->id);
            std::erase(entries, entry);
        }
    }
}

bool MSShopUIModel::CheckBuildShopDataFullStar() {
    for (const auto& row : TableDataMgr::GetAllMapObjectDatas()) {
        // A miracle whose first upgrade turns it into another object is skipped, so it need not
        // stay on the board itself.
        if (row->greenHillType != MapObjectData::kMiracle || BecomesAnother(row->id)) continue;
        if (!IsComplete(row->id)) return false;
    }
    Debug::LogWarning("检查是否所有建筑奇迹都满星了");
    return true;
}

// --- free goods

int MSShopUIModel::GetTypeRedDotIndex(MountainsShopTag tab) {
    const Entries& entries = EntriesOf(tab);
    const auto found = std::ranges::find_if(entries, &MSShopData::IsFree);
    // The result is 0 both when the first entry is free and when none is, so it suits a scroll
    // position but not a test for free goods.
    return found == entries.end() ? 0 : static_cast<int>(found - entries.begin());
}

std::pair<int, OrderedMap<MountainsShopTag, int>> MSShopUIModel::GetAllRedDotCount() {
    int total = 0;
    OrderedMap<MountainsShopTag, int> byTab;
    for (const auto& [tab, entries] : addDataDic()) {
        const auto count = static_cast<int>(std::ranges::count_if(entries, &MSShopData::IsFree));
        total += count;
        byTab[tab] = count - 1;
    }
    return {total, std::move(byTab)};
}
