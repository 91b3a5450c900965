// The part of `ShopUIModel` that chooses new random offers for the timed shop each day.

#include "account/analytics/tdga_model.h"
#include "config/random_mgr.h"
#include "config/rows/loot_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/rows/row_values.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/login_state.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/time_util.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/text/label.h"
#include "features/handbook/handbook_model.h"
#include "features/shop/common_shop_game_data.h"
#include "features/shop/shop_ui_model.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "storage/result_table.h"
#include "ui/windows/ui_mgr.h"

namespace {

constexpr int kSoldOutForFreeOffer = 3;
/// The scaled weights of all candidates add up to this. It exceeds `RandomMgr::MAX_VALUE`, so the last candidates are
/// drawn less often than their weights suggest.
constexpr std::int64_t kAllShares = 11000;
constexpr const char* kNoTimeLeft = "00:00:00";

// Lists the rows that may fill a position at the player's star count. Both star limits are
// inclusive, and an `endStars` of 0 means no upper limit: with 10 and 0 a row fits from 10 stars
// on, with 10 and 20 it fits from 10 to 20.
std::vector<RowPtr<TimedShopData>> CandidatesFor(int pos) {
    const int stars = PlayerModel::Data().TaskStar();
    std::vector<RowPtr<TimedShopData>> candidates;
    for (const auto& row : TableDataMgr::GetAllTimedShopDatas()) {
        if (row->pos != pos || stars < row->startStars || (row->endStars != 0 && stars > row->endStars)) continue;
        // An index below 1 means that no handbook entry has to be unlocked first.
        if (row->needItemIndex < 1 || HandbookModel::GetHandbookStatus(row->needItemIndex) == HandbookStatus::Unlocked)
            candidates.push_back(row);
    }
    return candidates;
}

// Draws a row by weight, or returns null if there are no candidates or their weights add up to 0.
// Weights of 30 and 10 become shares of 8250 and 2750, so a draw of 9000 passes the first limit of
// 8250 and picks the second row at 11000.
RowPtr<TimedShopData> Draw(const std::vector<RowPtr<TimedShopData>>& candidates) {
    const std::int64_t drawn = RandomMgr::Random().Next(RandomMgr::MAX_VALUE);
    std::int64_t weights = 0, reached = 0;
    for (const auto& row : candidates) weights += row->weight;
    if (weights == 0) return nullptr;
    for (const auto& row : candidates) {
        reached += row->weight * kAllShares / weights;
        if (reached >= drawn) return row;
    }
    return nullptr;
}

/// Returns the rows of the saved shop that belong to the current player.
std::vector<std::size_t> OwnRows(const ResultTable& table) {
    std::vector<std::size_t> rows;
    for (std::size_t row = 0; row < table.RowCount(); ++row) {
        if (table.Integer(row, "user_id") == LoginState::UserID()) rows.push_back(row);
    }
    return rows;
}

// A closed cache gives an empty table, which the callers treat like a player without saved offers.
ResultTable SavedShop() {
    return LocalCache::IsOpen() ? LocalCache::LoadTable("limit_shop_data") : ResultTable();
}

}  // namespace

// Adds an offer under its id. An id that is already present keeps its old offer, and the clash is
// reported with `fault`.
bool ShopUIModel::AddOffer(const LimitShopData& offer, std::string_view fault) {
    if (limitDataDic().emplace(offer.id, std::make_shared<LimitShopData>(offer)).second) return true;
    TDGAModel::UserErrorEvent(SelfEvent::GAME_CLICENT_RUN_EX, Format("{0} {1}", "客户端查错", fault));
    return false;
}

// Rolls one offer for a position, with the end of today as its end time. If no row can be drawn,
// it logs an error and returns an offer in which just this end time has been set.
LimitShopData ShopUIModel::ReturnLimitShopData(int pos) {
    LimitShopData offer{.dateTime = TimeUtil::GetTodayEndTimestamp()};
    const auto row = Draw(CandidatesFor(pos));
    if (!row) {
        Debug::LogError("生成数据出错， 检查限时商店表");
        return offer;
    }
    const auto totalCount = static_cast<int>(RandomMgr::Random().Next(row->buyCount[0], row->buyCount[1]));
    const auto item = row->items ? row->items->GetRandOutputResult(GameProto::RANDOM_ACTION_LIMIT_TIME_SHOP) : nullptr;
    offer.Init(row->id, item ? item->id : 0, row->pos, 0, offer.dateTime, ShopItemState::Unlocked, totalCount);
    return offer;
}

void ShopUIModel::GenerateNewLimitShopData() {
    for (int pos = FIRST_POSITION; pos <= LAST_POSITION; ++pos) {
        LimitShopData offer = ReturnLimitShopData(pos);
        // `ReturnLimitShopData` creates drawn offers as unlocked, so the lock has to be set
        // afterwards, and before `AddOffer` copies the offer.
        if (pos == LAST_POSITION) offer.state = ShopItemState::Locked;
        AddOffer(offer, "ShopUIModel  1036行异常: 显示商店出现了第五个物品");
    }
    DataConvert::CreateLmitShopSendData(limitDataDic());
}

bool ShopUIModel::IsNewDay() {
    const ResultTable table = SavedShop();
    const auto rows = OwnRows(table);
    // The first own row is enough, because the offers of one day share their end time. Having no
    // own row also counts as a new day.
    return rows.empty() || TimeUtil::IsNewDay(table.Integer(rows.front(), "datetime"));
}

void ShopUIModel::InitializeLimitShopFromCache() {
    // `AddOffer` does not overwrite, so the old offers have to go before a reload.
    limitDataDic().clear();
    if (IsNewDay()) return GenerateNewLimitShopData();
    const ResultTable table = SavedShop();
    for (const std::size_t row : OwnRows(table)) {
        const auto number = [&](std::string_view column) { return static_cast<int>(table.Integer(row, column)); };
        LimitShopData offer;
        // Same argument order as in `ReturnLimitShopData`: `building_id` holds the item id and
        // `index` the position.
        offer.Init(number("id"), number("building_id"), number("index"), number("count"),
                   table.Integer(row, "datetime"), static_cast<ShopItemState>(number("state")), number("totalCount"));
        AddOffer(offer, "ShopUIModel  953行异常: 显示商店出现了第五个物品");
    }
}

// Returns the time left as text, but is no plain getter: when the day of the offers is over, the
// call replaces them and then raises `Event_LimitShopRenewed`, so that listeners find the new
// ones.
std::string ShopUIModel::GetLimitShopTime() {
    if (limitDataDic().empty()) return kNoTimeLeft;
    const std::int64_t end = limitDataDic().At(0).second->dateTime;
    if (TimeUtil::IsNewDay(end)) {
        limitDataDic().clear();
        GenerateNewLimitShopData();
        Event_LimitShopRenewed();
        return kNoTimeLeft;
    }
    // The times are in milliseconds, so 3725400 left become 3725 seconds, and less than one second
    // shows as no time left.
    const std::int64_t seconds = (end - TimerMgr::GetMillisecond()) / 1000;
    return seconds < 1 ? kNoTimeLeft : GlobalVariable::GetMSUITimeStr(static_cast<float>(seconds));
}

void ShopUIModel::ChangeLimitItemState(int id, ShopItemState state) {
    if (!limitDataDic().contains(id)) return;
    LimitShopData& offer = *limitDataDic().at(id);
    // Set first, so that the request below carries the new state.
    offer.state = state;
    const bool isRevealed = state == ShopItemState::Unlocked;
    DataConvert::RequesetChangeLimitshopData(isRevealed ? GameProto::SHOP_DISPLAY : GameProto::SHOP_UNLOCK, offer);
    if (LocalCache::IsOpen()) LocalCache::SaveLimitShop();
}

bool ShopUIModel::CheckFreeItemUnlock() {
    return GetSoldOutCount() >= kSoldOutForFreeOffer;
}

// Counts sold out offers in any state, locked ones too.
int ShopUIModel::GetSoldOutCount() {
    int count = 0;
    for (const auto& [id, offer] : limitDataDic()) count += offer->CurrentCount() == 0;
    return count;
}

bool ShopUIModel::IsOpeningEnsureUI() {
    return UIMgr::IsOpen("MapObjectMsgUI");
}

// Fills both labels if the id belongs to a creature. Otherwise it returns false and leaves their
// old text, which the caller has to deal with.
bool ShopUIModel::IsMonster(int id, Label& dragonPower, Label& combatPower) {
    const auto creature = TableDataMgr::GetSingleMonsterAttributesData(id);
    if (!creature) return false;
    dragonPower.SetText(Format("{0} {1}", L10NMgr::GetText(kSpiritPower), creature->dragonPower));
    combatPower.SetText(Format("{0} {1}", L10NMgr::GetText(kCombatPower), creature->fightingValue));
    return true;
}
