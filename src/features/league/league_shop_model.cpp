/*
 * Runs the alliance's shop, whose items are drawn on the client and reported to the server. Loaded
 * data either restores the saved list or, if there is none or a refresh is due, leads to a new
 * weighted draw that is sent back. A timer repeats the draw when the free refresh is reached.
 * Purchases name an item by its position, so the client's list and the one reported must keep the
 * same order.
 */
#include "features/league/league_shop_model.h"

#include "config/rows/league_rows.h"
#include "config/rows/player_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/basics/saturated.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/seconds_left.h"
#include "engine/base/listener.h"
#include "engine/base/random.h"
#include "features/handbook/handbook_model.h"
#include "features/league/league_records.h"
#include "features/league/league_shop_item_data.h"
#include "features/league/league_timers.h"
#include "features/player/backpack_model.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/reports/data_convert.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/map_mode.h"

namespace {

bool CanBeDrawn(const LeagueShopData& row) {
    // A `needItemID` of 0 means that no item has to be unlocked first.
    if (row.needItemID != 0 && HandbookModel::GetHandbookStatus(row.needItemID) != HandbookStatus::Unlocked)
        return false;
    const int stars = PlayerModel::Data().TaskStar();
    // A `startStarCount` of 0 switches the star check off, even if `endStarCount` is set.
    // Otherwise both ends of the range are included.
    return row.startStarCount == 0 || (stars >= row.startStarCount && stars <= row.endStarCount);
}

// Players without an alliance are skipped. For members, missing shop data is passed on as null,
// which leads to a new draw.
const Listener loads{BackpackModel::Event_LoadGameDataOver, [](const GameProto::Extend_data& data) {
                         if (PlayerModel::Data().LeagueId() == 0) return;
                         LeagueShopModel::InitServerData(data.has_alliance_shop() ? &data.alliance_shop() : nullptr);
                     }};

}  // namespace

void LeagueShopModel::InitServerData(const GameProto::Alliance_shop_data* data) {
    refreshList.clear();
    // No data, an empty list and a set refresh flag all lead to a new draw, reported with a cost
    // of 0.
    if (!data || data->state_list().list().empty() || data->refresh_flag()) {
        RefreshShopData(0);
    } else {
        // Keep entries whose table row is missing, because purchases refer to entries by index.
        for (const auto& state : data->state_list().list()) {
            const auto row = TableDataMgr::GetSingleLeagueShopData(Saturated(state.id()));
            refreshList.push_back(std::make_shared<LeagueShopItemData>(LeagueShopItemData{state.sell_flag(), row}));
        }
    }
    // Without data there is no server time to follow, so a full period starts now.
    RefreshTime(data ? LeagueTimers::SecondsUntil(Saturated(data->next_refresh_time())) : REFRESH_TIME);
    Event_ListChanged();
}

void LeagueShopModel::Init() {
    std::vector<leagueRandShopData> leagueShopRandList;
    int weightSum = 0;
    for (const auto& row : TableDataMgr::GetAllLeagueShopDatas()) {
        // Rows without weight are skipped because they would have an empty range.
        if (row->weight <= 0 || !CanBeDrawn(*row)) continue;
        // Each row gets a range of numbers as wide as its weight, with both ends included. Weights
        // 3 and 2 give the ranges 0 to 2 and 3 to 4.
        leagueShopRandList.push_back({weightSum, weightSum + row->weight - 1, row});
        weightSum += row->weight;
    }
    refreshList.clear();
    // If no row can be drawn, the sum is 0 and the list stays empty. Drawn rows aren't removed, so
    // the same item can appear more than once.
    for (int draw = 0; weightSum > 0 && draw < REFRESH_COUNT; ++draw) {
        // Finds the first range whose end is not below the random number. The ends ascend, as the
        // search requires. With the ranges 0 to 2 and 3 to 4, a 2 selects the first row and a 3
        // the second.
        const auto drawn = std::ranges::lower_bound(leagueShopRandList, RandomInt(0, weightSum), {},
                                                    &leagueRandShopData::endWeightValue);
        refreshList.push_back(std::make_shared<LeagueShopItemData>(LeagueShopItemData{false, drawn->data}));
    }
}

void LeagueShopModel::UpdateServerData(int costPaid) {
    ++BackpackModel::changes;
    GameProto::Alliance_shop_event event;
    event.set_type(GameProto::ACT_ALLIANCE_SHOP_TYPE_REFRESH);
    event.set_cost_mount(static_cast<std::uint32_t>(costPaid));
    for (const Entry& entry : refreshList) {
        // An entry without a table row is sent as id 0 instead of being skipped, so that the
        // positions of later entries don't shift.
        event.mutable_shop_state_list()->add_list()->set_id(entry->data ? static_cast<std::uint32_t>(entry->data->id)
                                                                        : 0);
    }
    NetMgr::CacheSend(CmdProto::ActAllianceShop, event, MapMode::Normol);
}

// The draw must come first, because the message is built from `refreshList`. Listeners aren't told
// here: `InitServerData` and `freeTimeCallBack` raise the event after they have also restarted the
// timer.
void LeagueShopModel::RefreshShopData(int costPaid) {
    Init();
    UpdateServerData(costPaid);
}

void LeagueShopModel::RefreshTime(std::int64_t secondsLeft) {
    constexpr int kAfterTheServer = 10;
    // Less than one second left is passed on as 0. Otherwise the timer runs 10 seconds longer than
    // the server's time, so 100 seconds become 110.
    LeagueTimers::Restart(leagueShopRefreshTimer, secondsLeft < 1 ? 0 : secondsLeft + kAfterTheServer,
                          &freeTimeCallBack);
}

void LeagueShopModel::freeTimeCallBack() {
    RefreshShopData(0);
    RefreshTime(REFRESH_TIME);
    Event_ListChanged();
}

void LeagueShopModel::BuyLeagueShopObject(const LeagueShopData& row, int position) {
    // One copy of the object for each piece bought. A negative number counts as 0, since it would
    // otherwise turn into a huge size.
    std::vector<int> objects(static_cast<std::size_t>(std::max(row.number, 0)), row.index);
    GameProto::Alliance_shop_event event;
    event.set_type(GameProto::ACT_ALLIANCE_SHOP_TYPE_BUY);
    event.set_index(static_cast<std::uint32_t>(position));
    // Only if the filter accepts the objects are they packed into a ball, whose data goes into the
    // message. Otherwise the message holds just the type and the position.
    if (TrophyBallMgr::FilterMapObject(objects)) {
        const auto ball = TrophyBallMgr::GetNewTrophyBallData(objects);
        *event.mutable_data() = DataConvert::GetMapObjectData(*ball);
        TrophyBallMgr::ReportHome(ball);
    }
    NetMgr::CacheSend(CmdProto::ActAllianceShop, event, MapMode::Normol);
}

int LeagueShopModel::CurrentTime() {
    return SecondsLeftOn(leagueShopRefreshTimer);
}

int LeagueShopModel::CostCount() {
    return ConstValueMgr::ValueOf(ConstValues::RefreshAllianceShopSpend);
}
