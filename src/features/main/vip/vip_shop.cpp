/*
 * Draws the shop's articles by weight, counts refreshes to decide when the best grade is due, and
 * reports the result to the server. Drawing takes two steps: `GetRandomValueList` collects the
 * candidates, and `GetVipShopDataList` draws from whatever was collected last, so the filter must
 * be set first. `LoadShop` restores a saved shop or draws a new one, and later changes go through
 * `RefreshVipData` or `FillAndSave`, which both end in `UpdateServerData`.
 */
#include "features/main/vip/vip_shop.h"

#include <algorithm>
#include <limits>

#include "config/rows/player_rows.h"
#include "config/rows/row_values.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/basics/saturated.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/player_state.h"
#include "core/time/date_timer.h"
#include "core/time/owned_timer.h"
#include "core/time/seconds_left.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "features/handbook/handbook_model.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/reports/data_convert.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "storage/result_table.h"

constinit Event<void(int)> VIPShop::Event_RefreshTimeChange;
constinit Event<void()> VIPShop::Event_refreshAllMountChange;
constinit Event<void(bool)> VIPShop::Event_VIPRefresh;

namespace {

// Grades are compared with the `price` column of the row; `kAnyGrade` turns that test off.
constexpr int kAnyGrade = 0, kBestGrade = 7;
constexpr int kDryRefreshes = 4;
constexpr int kCheapRefreshes = 6, kCheapPrice = 5, kFullPrice = 10;

// `vIPShopRandList` and `weightSum` belong together: both describe the last collection of
// candidates and are rebuilt at the same time.
struct Shelves {
    VIPShop::Articles refreshList;
    std::vector<VipRandShopData> vIPShopRandList;
    int weightSum = 0;
    OwnedTimer vipShopRefreshTimer;
    int freeRTime = 0;  ///< time of the next free refresh, in seconds of the server's clock
};

Shelves& Shop() {
    static auto& shelves = PlayerState<Shelves>();
    return shelves;
}

int ArticlesInShop() {
    return static_cast<int>(Shop().refreshList.size());
}

int OwnSlots() {
    const auto level = TableDataMgr::GetSingleVIPData(PlayerModel::Data().VipLevel());
    return level ? level->storeField : 0;
}

RowPtr<VIPData> NextLevelWithMoreSlots() {
    for (const auto& level : TableDataMgr::GetAllVIPDatas()) {
        if (level->storeField > OwnSlots()) return level;
    }
    return nullptr;
}

// A 0 in `needItemID` or `startStarCount` switches that condition off. The star range includes
// both of its ends.
bool MayBeOffered(const RandomShopData& row, int leastGrade) {
    const PlayerData& player = PlayerModel::Data();
    if (row.needItemID != 0 && HandbookModel::GetHandbookStatus(row.needItemID) != HandbookStatus::Unlocked) {
        return false;
    }
    if (row.startStarCount != 0 && (player.TaskStar() < row.startStarCount || player.TaskStar() > row.endStarCount)) {
        return false;
    }
    return (leastGrade == kAnyGrade || row.price >= leastGrade) && player.Level() >= row.startLevel;
}

/// Restarts the countdown to the next free refresh.
void StartCountdown(int seconds) {
    // The sum is made in 64 bits so that it can't overflow. `seconds` may be negative when a saved
    // refresh time has already passed.
    Shop().vipShopRefreshTimer =
        OpenOneTimerUntil(std::int64_t{TimerMgr::GetSeconds()} + seconds, [] { VIPShop::TimerOverCallBack(); });
}

}  // namespace

const VIPShop::Articles& VIPShop::refreshList() {
    return Shop().refreshList;
}

int VIPShop::CurrentTime() {
    return SecondsLeftOn(Shop().vipShopRefreshTimer);
}

int VIPShop::RefreshNeedDiamond() {
    // The counter holds the paid refreshes already made, so the first six after a free one cost 5
    // and the seventh costs 10.
    return useDiamondCardinalNumber < kCheapRefreshes ? kCheapPrice : kFullPrice;
}

int VIPShop::GetNextOpenLevel() {
    const auto level = NextLevelWithMoreSlots();
    return level ? level->id : 0;
}

int VIPShop::GetNextOpenLevelStoreField() {
    const auto level = NextLevelWithMoreSlots();
    // At the highest number of slots there is no next level, and the player's own number is
    // returned.
    const int slots = level ? level->storeField : OwnSlots();
    Debug::Log(slots);
    return slots;
}

// --- choosing new articles

void VIPShop::GetRandomValueList(int excellentLevel) {
    Shelves& shop = Shop();
    shop.vIPShopRandList.clear();
    shop.weightSum = 0;
    for (const auto& row : TableDataMgr::GetAllRandomShopDatas()) {
        if (!MayBeOffered(*row, excellentLevel)) continue;
        // Each row gets a range as wide as its weight: weights 10 and 5 give 0 to 9 and 10 to 14,
        // with a sum of 15. A weight of 0 gives an end below the start, so that row can't be
        // drawn.
        shop.vIPShopRandList.push_back({shop.weightSum, shop.weightSum + row->weight - 1, row});
        shop.weightSum += row->weight;
    }
}

VIPShop::Articles VIPShop::GetVipShopDataList(int mount) {
    Articles drawn;
    for (int i = 0; i < mount; ++i) {
        const int draw = RandomInt(0, Shop().weightSum);
        const auto hit = std::ranges::find_if(Shop().vIPShopRandList, [draw](const VipRandShopData& entry) {
            return entry.startWeightValue <= draw && draw <= entry.endWeightValue;
        });
        // With no candidates nothing is hit, so the result may be shorter than `mount`. Draws are
        // independent, and one article may fill several slots.
        if (hit == Shop().vIPShopRandList.end()) continue;
        drawn.push_back(std::make_shared<VipShopItemData>(VipShopItemData{.data = hit->data}));
    }
    return drawn;
}

void VIPShop::RefreshShopListData() {
    Shop().refreshList = GetVipShopDataList(OwnSlots());
}

void VIPShop::UpdateCount(int diamondMount) {
    ++refreshAllMount;
    // A free refresh, with a cost of 0, makes the next paid ones cheap again.
    useDiamondCardinalNumber = diamondMount != 0 ? useDiamondCardinalNumber + 1 : 0;
}

void VIPShop::RefreshVipData(int costMount) {
    StartCountdown(REFRESH_TIME);
    UpdateCount(costMount);
    // `UpdateCount` has already counted this refresh: a counter of 10 is now 11, which passes the
    // limit of 10 and starts over at 0.
    const bool isBestOnly = refreshAllMount > kRefreshesBeforeBest;
    if (isBestOnly) refreshAllMount = 0;
    Init(isBestOnly ? kBestGrade : kAnyGrade);
    Event_refreshAllMountChange();
    RefreshShopListData();
    MakeUpForDryRefreshes();
    Event_VIPRefresh(true);
    // Reported last, because the message carries the final articles and counters, including what
    // `MakeUpForDryRefreshes` changed.
    UpdateServerData(costMount, kNewCountdown);
}

void VIPShop::MakeUpForDryRefreshes() {
    Articles& articles = Shop().refreshList;
    // A refresh that did draw a best article leaves the counter alone, so the four dry refreshes
    // need not follow one another.
    if (std::ranges::any_of(articles, [](const auto& article) { return article->data->price >= kBestGrade; })) return;
    if (++refreshMount < kDryRefreshes) return;
    refreshMount = 0;
    Init(kBestGrade);
    const auto& best = Shop().vIPShopRandList;
    if (best.empty() || articles.empty()) return;
    // Picks among the best with equal chances, ignoring the weights. The article was drawn just
    // now, so replacing its row can't affect a sold one.
    articles.back()->data = best[static_cast<std::size_t>(RandomInt(0, static_cast<int>(best.size())))].data;
}

void VIPShop::AddSlotsOfNewLevel() {
    if (!HasShop()) return;  // `LoadShop` will fill the new slots
    Init(kAnyGrade);
    if (ArticlesInShop() >= OwnSlots()) return;
    // Must be set before `FillAndSave`, which adds articles and reports this index. With 4
    // articles and 6 slots it becomes 4, so slots 4 and 5 play the unlock animation.
    lockAnimationStartIndexMount = ArticlesInShop();
    FillAndSave();
}

void VIPShop::EndUnlockAnimation() {
    // Moves the index past the last article, and saves only if that changed it, so repeated calls
    // send nothing more.
    if (std::exchange(lockAnimationStartIndexMount, ArticlesInShop()) != ArticlesInShop()) FillAndSave();
}

void VIPShop::FillAndSave() {
    // The difference is 0 or negative when no slot is empty; then nothing is drawn and only the
    // report is sent.
    std::ranges::move(GetVipShopDataList(OwnSlots() - ArticlesInShop()), std::back_inserter(Shop().refreshList));
    UpdateServerData(0, TimerMgr::IsTimerOpen(Shop().vipShopRefreshTimer) ? Shop().freeRTime : kNoCountdown);
}

void VIPShop::TimerOverCallBack() {
    Event_RefreshTimeChange(0);
}

// --- loading, saving and buying

void VIPShop::LoadShop(const GameProto::Vip_shop_data* serverShopData) {
    // The old shop and its counters go first, so nothing of them mixes with the loaded record. The
    // candidates are collected next, because empty or lost slots may need a draw.
    ClearShop();
    Init(kAnyGrade);
    LoadFromServer(serverShopData);
    if (!serverShopData || serverShopData->list().empty()) {
        FillAndSave();
        return;
    }
    const int now = TimerMgr::GetSeconds();
    Shop().freeRTime = Saturated(serverShopData->refresh_time());
    StartCountdown(Shop().freeRTime - now);
    bool hasLostRows = false;
    for (const GameProto::Vip_shop_info& slot : serverShopData->list()) {
        if (auto row = TableDataMgr::GetSingleRandomShopData(static_cast<int>(slot.id()))) {
            Shop().refreshList.push_back(std::make_shared<VipShopItemData>(VipShopItemData{slot.sell_flag(), row}));
            continue;
        }
        // An update has removed this article. Put another one into its slot, because purchases refer to slots by
        // number.
        hasLostRows = true;
        std::ranges::move(GetVipShopDataList(1), std::back_inserter(Shop().refreshList));
    }
    if (hasLostRows || ArticlesInShop() < OwnSlots()) FillAndSave();
}

void VIPShop::ClearShop() {
    Shop() = {};
    LoadFromServer(nullptr);
}

void VIPShop::LoadFromServer(const GameProto::Vip_shop_data* data) {
    const auto& record = data ? *data : GameProto::Vip_shop_data::default_instance();
    // The limits keep a saved counter in the range the rules expect: at most 3 dry refreshes, so
    // that the next can be the fourth, and at most 10 in all, so that the next can be the
    // eleventh. The last limit leaves room to count on without overflow.
    refreshMount = std::min(Saturated(record.refresh_mount()), kDryRefreshes - 1);
    refreshAllMount = std::min(Saturated(record.refresh_all_mount()), kRefreshesBeforeBest);
    useDiamondCardinalNumber =
        std::min(Saturated(record.use_diamond_cardinal_mount()), std::numeric_limits<int>::max() / 2);
    lockAnimationStartIndexMount = Saturated(record.lock_animation_start_index());
}

void VIPShop::LoadFromCache() {
    const ResultTable table = LocalCache::LoadTable("vip_data");
    // The last row is the one that counts; an empty table gives 0.
    const auto saved = [&](std::string_view column) {
        return table.RowCount() == 0 ? 0 : static_cast<int>(table.Integer(table.RowCount() - 1, column));
    };
    refreshMount = saved("refreshMount");
    refreshAllMount = saved("refreshAllMount");
    useDiamondCardinalNumber = saved("useDiamondCardinalNumber");
    lockAnimationStartIndexMount = saved("lockAnimationStartIndexMount");
}

void VIPShop::UpdateServerData(int costMount, int refreshTime) {
    // Other values are finished times on the server's clock and are sent as they are. At second
    // 1000, `kNoCountdown` gives 900, a time already past, so a later load finds the countdown
    // over.
    if (refreshTime == kNoCountdown || refreshTime == kNewCountdown) {
        refreshTime = TimerMgr::GetSeconds() + (refreshTime == kNewCountdown ? REFRESH_TIME : kNoCountdown);
        Shop().freeRTime = refreshTime;
    }
    GameProto::Refresh_vip_shop_event event;
    event.set_cost_mount(static_cast<std::uint32_t>(costMount));
    GameProto::Vip_shop_data& record = *event.mutable_data();
    record.set_refresh_time(static_cast<std::uint64_t>(std::max(refreshTime, 0)));
    // Only send the ids: the server knows from the purchases which articles have been sold.
    for (const auto& article : Shop().refreshList)
        record.add_list()->set_id(static_cast<std::uint32_t>(article->data->id));
    Event_RefreshTimeChange(0);
    record.set_refresh_mount(static_cast<std::uint32_t>(refreshMount));
    record.set_refresh_all_mount(static_cast<std::uint32_t>(refreshAllMount));
    record.set_use_diamond_cardinal_mount(static_cast<std::uint32_t>(useDiamondCardinalNumber));
    record.set_lock_animation_start_index(static_cast<std::uint32_t>(lockAnimationStartIndexMount));
    // Lets `InitDataFromServer` notice that an answer is older than this report.
    ++shopReports;
    NetMgr::CacheSend(CmdProto::UpdateVipShop, event, MapMode::Normol);
}

void VIPShop::BuyVIPShopObject(const RandomShopData& shopData, int index) {
    // One entry per piece: a `number` of 3 puts the same item id into the ball three times. This
    // method doesn't touch `isBuy` of the slot's article.
    std::vector<int> contents(static_cast<std::size_t>(std::max(shopData.number, 0)), shopData.index);
    const MapObject* ball = TrophyBallMgr::AddTrophyBall(TrophyBallMgr::MiddleOfView(), contents);
    if (!ball) return;
    GameProto::Buy_vip_shop_article_event event;
    event.set_index(static_cast<std::uint32_t>(index));
    *event.mutable_data() = DataConvert::GetMapObjectData(*ball);
    ++shopReports;
    NetMgr::CacheSend(CmdProto::BuyVipShopItem, event, MapMode::Normol);
}
