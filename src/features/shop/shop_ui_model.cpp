/*
 * Keeps the goods of all shops for the current player, with their unlock states and purchase
 * counts. A load first rebuilds the entries from the config tables, then lays the saved counts and
 * states from the server or the local cache over them, and finally lets CheckShopItemState apply
 * handbook and star conditions. Later, the events connected in BindEvent unlock or add entries as
 * the player progresses. The id maps and the tab lists share the same objects, so a change made
 * through one is seen through the other. Goods of chapters are created on demand by EntriesOf.
 */
#include "features/shop/shop_ui_model.h"

#include "config/rows/chapter_rows.h"
#include "config/rows/row_values.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/common_reward_data.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/player_state.h"
#include "core/time/time_util.h"
#include "engine/base/debug.h"
#include "features/handbook/handbook_model.h"
#include "features/shop/anniversary_shop_game_data.h"
#include "features/shop/common_shop_game_data.h"
#include "map/board/map_index.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "storage/result_table.h"

namespace {

using Entry = ShopUIModel::Entry;
using Entries = ShopUIModel::Entries;

// The maps serve lookups by row id and keep entries that a tab does not show. The lists hold what
// the tabs display, so an entry may be missing there while it waits for the handbook or after its
// purchase limit is reached.
struct Shops {
    OrderedMap<int, std::shared_ptr<LimitShopData>> offers;
    std::map<int, Entry> buildingsById, commonById;
    std::map<int, std::shared_ptr<PaidGoodsItemData>> paidById;
    std::map<int, std::shared_ptr<AnniversaryShopGameData>> anniversaryById;
    std::vector<std::shared_ptr<PaidGoodsItemData>> paid;
    Entries buildings, eggs;
    std::vector<std::shared_ptr<AnniversaryShopGameData>> anniversary;
};

Shops& All() {
    // The reference is bound on the first call, so the record must keep its address. Reset its
    // contents by assignment, as InitializeTableData does.
    static auto& shops = PlayerState<Shops>();
    return shops;
}

// The sort is stable, so entries that need equally many stars keep their order from before.
void SortByStars() {
    for (Entries* list : {&All().buildings, &All().eggs})
        std::ranges::stable_sort(*list, {}, &CommonShopGameData::UnlockStart);
}

/// Returns the list of the tab that shows this row; null for goods of chapters.
Entries* TabOf(const ShopData& row) {
    if (row.type == ShopUIModel::Shop_Type_Chest) return &All().buildings;
    return row.type == ShopUIModel::Shop_Type_Egg ? &All().eggs : nullptr;
}

bool WaitsForHandbook(const ShopData& row) {
    // An unlockNeedItemID of 0 means that the row has no handbook condition.
    return row.unlockNeedItemID != 0 &&
           HandbookModel::GetHandbookStatus(row.unlockNeedItemID) != HandbookStatus::Unlocked;
}

/// Unlocks all entries that need at most this number of stars. Returns true if any entry has changed.
bool UnlockByStars(int stars) {
    bool hasChanged = false;
    for (const auto* entries : {&All().buildingsById, &All().commonById}) {
        for (const auto& [id, entry] : *entries) {
            // Only locked entries move on, so a state that the player has already passed is not
            // set back. With UnlockStart 10, 9 stars change nothing and 10 unlock the entry.
            // Entries still hidden by the handbook are included, and so count as new when they
            // join their tab later.
            if (entry->state != ShopItemState::Locked || stars < entry->UnlockStart()) continue;
            entry->state = ShopItemState::UnlockButNotClick;
            hasChanged = true;
        }
    }
    return hasChanged;
}

// Lays a saved count and state over an entry built from the tables. Ids that no longer have an
// entry are skipped.
void ApplySaved(const std::map<int, Entry>& entries, std::int64_t id, std::int64_t buyCount, std::int64_t state) {
    const auto found = entries.find(static_cast<int>(id));
    if (found == entries.end()) return;
    found->second->LoadExtraGameData(static_cast<int>(buyCount), static_cast<ShopItemState>(state));
}

// Returns 0 both when the first entry is new and when none is, so callers cannot tell these cases
// apart.
int FirstNewIn(const Entries& list) {
    const auto found = std::ranges::find(list, ShopItemState::UnlockButNotClick, &CommonShopGameData::state);
    return found == list.end() ? 0 : static_cast<int>(found - list.begin());
}

}  // namespace

OrderedMap<int, std::shared_ptr<LimitShopData>>& ShopUIModel::limitDataDic() {
    return All().offers;
}
std::map<int, Entry>& ShopUIModel::BuildingShopDic() {
    return All().buildingsById;
}
std::map<int, Entry>& ShopUIModel::CommonShopDic() {
    return All().commonById;
}
std::map<int, std::shared_ptr<PaidGoodsItemData>>& ShopUIModel::PaidGoodsDic() {
    return All().paidById;
}
std::map<int, std::shared_ptr<AnniversaryShopGameData>>& ShopUIModel::AnniversaryShopDict() {
    return All().anniversaryById;
}
std::vector<std::shared_ptr<PaidGoodsItemData>>& ShopUIModel::PaidGoodsList() {
    return All().paid;
}
Entries& ShopUIModel::BuildingShopList() {
    return All().buildings;
}
Entries& ShopUIModel::EggShopList() {
    return All().eggs;
}
std::vector<std::shared_ptr<AnniversaryShopGameData>>& ShopUIModel::AnniversaryShopList() {
    return All().anniversary;
}

// --- loading

void ShopUIModel::InitializeTableData() {
    Shops& shops = All();
    // Empties everything except the timed offers, which do not come from the tables. They are
    // moved into the new record before it replaces the old one.
    shops = {.offers = std::move(shops.offers)};
    for (const auto& row : TableDataMgr::GetAllBuildShopDatas()) {
        // emplace_back returns the new list element, and the map copies that pointer, so both
        // refer to one entry.
        shops.buildingsById[row->id] = shops.buildings.emplace_back(std::make_shared<CommonShopGameData>(row));
    }
    for (const auto& row : TableDataMgr::GetAllShopDatas()) {
        // Rows without a tab belong to chapters and are left to EntriesOf.
        if (Entries* tab = TabOf(*row))
            shops.commonById[row->id] = tab->emplace_back(std::make_shared<CommonShopGameData>(row));
    }
    for (const auto& row : TableDataMgr::GetAllPurchaseDatas()) {
        const auto goods = std::make_shared<PaidGoodsItemData>(row);
        shops.paidById[row->id] = goods;
        const bool isSoldOnTheMap =
            row->type == ShopItemType_UnlockTerrain || row->type == ShopItemType_MSUnlockTerrain;
        // Goods sold on the map stay out of the shop's list but remain in paidById, where
        // SetPurchases finds them.
        if (!isSoldOnTheMap) shops.paid.push_back(goods);
    }
    SortByStars();
    for (const auto& row : TableDataMgr::GetAllExpansionShopDatas()) {
        shops.anniversaryById[row->id] = shops.anniversary.emplace_back(std::make_shared<AnniversaryShopGameData>(row));
    }
}

// Takes the total number of purchases, not an increase. A limit of 0 means unlimited; with a limit
// of 1, a count of 1 removes the goods from the list while paidById keeps them. A lower count
// later does not put them back; only a rebuild by InitializeTableData does.
void ShopUIModel::SetPurchases(int productId, int count) {
    const auto found = All().paidById.find(productId);
    if (found == All().paidById.end()) return;
    found->second->currentPurchases = count;
    const int limit = found->second->tableData->limitBuyCount;
    if (limit != 0 && count >= limit) std::erase(All().paid, found->second);
}

void ShopUIModel::LoadGameDataFromServer(const GameProto::Shop_data& data) {
    Debug::Log("ShopUIModel -> 加载服务端的商店数据");
    InitializeTableData();
    // Stays true if the server sends no timed offer, so that a player without offers gets new
    // ones.
    bool needsNewOffers = true;
    for (const GameProto::Shop_list_data& list : data.list_data()) {
        // InitializeTableData has kept the old offers, which would otherwise take slots and clash
        // with the ids of those sent now.
        if (list.type() == GameProto::TIMED_SHOP) limitDataDic().clear();
        for (const GameProto::Shop_item_data& item : list.shop_item()) {
            const int id = static_cast<int>(item.id()), buyCount = static_cast<int>(item.buy_count());
            switch (list.type()) {
                case GameProto::CHEST_SHOP:
                case GameProto::EGGS_SHOP:
                    ApplySaved(CommonShopDic(), id, buyCount, item.state());
                    break;
                case GameProto::BUILDING_SHOP:
                    ApplySaved(BuildingShopDic(), id, buyCount, item.state());
                    break;
                case GameProto::TIMED_SHOP: {
                    // Slots follow the number of offers so far: the first gets 1 + 0 = 1, the
                    // fourth 1 + 3 = 4. A rejected duplicate uses up no slot.
                    const int slot = FIRST_POSITION + static_cast<int>(limitDataDic().size());
                    const LimitShopData offer = DataConvert::CovertLimitShopServerData(item, slot);
                    // Each accepted offer overwrites the flag, so the last one decides whether new
                    // offers are drawn.
                    if (AddOffer(offer, "ShopUIModel  116行异常: 显示商店出现了第五个物品"))
                        needsNewOffers = TimeUtil::IsNewDay(offer.dateTime);
                    break;
                }
                case GameProto::DIAMOND_SHOP:
                    SetPurchases(id, buyCount);
                    break;
                case GameProto::ANNIVERSARY_SHOP:
                    if (AnniversaryShopDict().contains(id)) AnniversaryShopDict().at(id)->buyCount = buyCount;
                    break;
                // ignore the shops of chapters outside festivals: their purchase counts start again at 0 after each
                // login
                default:
                    break;
            }
        }
    }
    // Must follow the saved states: run earlier, its star unlocks could be overwritten by a saved
    // locked state.
    CheckShopItemState();
    if (!needsNewOffers) return;
    // The expired offers have just been loaded, and the generator requires an empty map.
    limitDataDic().clear();
    GenerateNewLimitShopData();
}

void ShopUIModel::LoadGameDataFromCache() {
    InitializeTableData();
    InitializeLimitShopFromCache();
    const auto load = [](std::string_view name, const std::map<int, Entry>& entries) {
        const ResultTable table = LocalCache::LoadTable(name);
        for (std::size_t row = 0; row < table.RowCount(); ++row) {
            ApplySaved(entries, table.Integer(row, "id"), table.Integer(row, "buy_count"),
                       table.Integer(row, "shop_item_state"));
        }
    };
    load("building_shop_data", BuildingShopDic());
    load("common_shop_data", CommonShopDic());
    const ResultTable paid = LocalCache::LoadTable("paid_shop_data");
    for (std::size_t row = 0; row < paid.RowCount(); ++row) {
        // This table is read for id and count only; whether the goods are still on sale follows
        // from the limit.
        SetPurchases(static_cast<int>(paid.Integer(row, "id")), static_cast<int>(paid.Integer(row, "buy_count")));
    }
    CheckShopItemState();
}

// --- unlocking

void ShopUIModel::BindEvent() {
    PlayerModel::Data().Event_TaskStarCountChanged.Add(&Response_OnTaskStartCountChanged);
    HandbookModel::Event_UnlockOneHandbook.Add([](const auto&) { Response_UnlockOneHandbook(); });
}

void ShopUIModel::CheckShopItemState() {
    for (const auto& [id, entry] : CommonShopDic()) {
        Entries* tab = TabOf(*entry->otherTableData);
        // Removes the entry from its tab only. It stays in CommonShopDic, from which
        // Response_UnlockOneHandbook brings it back.
        if (tab && WaitsForHandbook(*entry->otherTableData)) std::erase(*tab, entry);
    }
    UnlockByStars(PlayerModel::Data().TaskStar());
    Event_RefreshRedPoint();
}

/// Unlocks entries after the player has gained stars.
void ShopUIModel::Response_OnTaskStartCountChanged(int /*increase*/) {
    // Uses the player's total and not the increase, so stars gained earlier are counted too.
    if (!UnlockByStars(PlayerModel::Data().TaskStar())) return;
    Event_RefreshRedPoint();
    SortByStars();
}

void ShopUIModel::Response_UnlockOneHandbook() {
    bool hasGrown = false;
    for (const auto& [id, entry] : CommonShopDic()) {
        const ShopData& row = *entry->otherTableData;
        Entries* tab = TabOf(row);
        // Skips goods of chapters, rows without a handbook condition and rows still waiting. The
        // search in the tab prevents a second listing, since this runs for every handbook unlock,
        // whichever item it concerns.
        if (!tab || row.unlockNeedItemID == 0 || WaitsForHandbook(row) || std::ranges::count(*tab, entry) > 0) continue;
        tab->push_back(entry);
        hasGrown = true;
    }
    if (!hasGrown) return;
    Event_RefreshRedPoint();
    // New entries were appended at the end and must be moved to their place by stars.
    SortByStars();
}

int ShopUIModel::GetFirstBuildingShopUnlockIndex() {
    return FirstNewIn(BuildingShopList());
}

int ShopUIModel::GetFirstEggSopUnlockIndex() {
    return FirstNewIn(EggShopList());
}

// --- chapters

Entries ShopUIModel::GetCurrentLevelShop() {
    const auto level = TableDataMgr::GetSingleLevelData(MapIndex::CurrentChapterIndex);
    // Passes no records, so entries created here start with 0 purchases.
    return level ? EntriesOf(level->productList, {}) : Entries();
}

Entries ShopUIModel::EntriesOf(const RowList<int>& products, const std::map<int, CommonRewardData>& recorded) {
    Entries entries;
    for (const int id : products) {
        // An existing entry is reused with its present count; `recorded` matters only on creation.
        // If 2 purchases are recorded at the first call and 5 at the second, the entry is still
        // the one created with 2. Ids without a row are skipped, so the result can be shorter than
        // `products`.
        if (!All().commonById.contains(id)) {
            const auto row = TableDataMgr::GetSingleShopData(id);
            if (!row) continue;
            const auto entry = std::make_shared<CommonShopGameData>(row);
            entry->LoadExtraGameData(recorded.contains(id) ? recorded.at(id).rewardCount : 0, ShopItemState::Unlocked);
            All().commonById.emplace(id, entry);
        }
        entries.push_back(All().commonById.at(id));
    }
    return entries;
}

// Drops the festival's entries so that the next EntriesOf creates them anew from its records
// instead of reusing old counts. Lists returned earlier still own their entries.
void ShopUIModel::ClearMajorFestivalsShop(int levelId) {
    const auto level = TableDataMgr::GetSingleEventLevelData(levelId);
    if (!level) return;
    for (const int id : level->productList) CommonShopDic().erase(id);
}
