/*
 * Keeps the state of the daily chest and reports picks to the server. Loaded server data is first
 * brought in line with the player's current rank, and then listeners are told. For a pick,
 * `NextChestData` must run before `GetChestSendServer`, because the message takes the next chest
 * from `Data()` and the picked one from its arguments.
 */
#include "features/activities/daily_chest/daily_reward_model.h"

#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/player_state.h"
#include "core/time/timer_mgr.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/map_mode.h"

using namespace GameProto;

namespace {

// Changes the kind of chest but not its status or finish time, so a new rank does not restart the
// countdown. If the rank has no row, the old kind stays.
void FollowRank(DailyRewardData& chest) {
    const auto rank = TableDataMgr::GetSingleRankData(GlobalVariable::GetDuanIndex(PlayerModel::Data().TrophyCount()));
    if (!rank) return;
    chest.table_id = rank->id;
    chest.boxId = rank->rankChest;
}

void SetChest(Map_object_data& record, int chestId, int taps) {
    record.set_id(chestId);
    record.set_tap_max_mount(taps);
    record.set_left_tap_count(taps);
}

}  // namespace

void DailyRewardModel::InitializeLoadServerData(const Treasure_data& data) {
    if (!data.has_daily_box()) return;
    const Treasure_box_info& box = data.daily_box();
    Data() = {.table_id = static_cast<int>(box.config_index()),
              .boxId = static_cast<int>(box.box_id()),
              .status = box.status(),
              .finishTime = static_cast<int>(box.finish_time())};
    RefreshChestData();
    Event_DataInitialized();
}

DailyRewardData& DailyRewardModel::Data() {
    static auto& data = PlayerState<DailyRewardData>();
    return data;
}

RowPtr<RankData> DailyRewardModel::NextRankData() {
    const auto& ranks = TableDataMgr::GetAllRankDatas();
    // Takes the first match in table order, so "next" relies on rows sorted by ascending id. From
    // rank 3, if rank 4 gives the same chest and rank 5 another, the result is rank 5.
    const auto next = std::ranges::find_if(
        ranks, [](const auto& rank) { return rank->id > Data().table_id && rank->rankChest != Data().boxId; });
    return next == ranks.end() ? nullptr : *next;
}

bool DailyRewardModel::RefreshChestData() {
    if (Data().status == TREASURE_BOX_STATUS_NIL || Data().boxId == kFirstChest) return false;
    FollowRank(Data());
    return true;
}

void DailyRewardModel::NextChestData() {
    // Unlike `RefreshChestData`, this does not spare `kFirstChest`, so the chest that follows it
    // depends on the rank.
    FollowRank(Data());
    Data().status = TREASURE_BOX_STATUS_WAIT;
    Data().finishTime = TimerMgr::GetSeconds() + REWARD_DELTA_TIME;
}

void DailyRewardModel::GetChestSendServer(Box_lay_place place, Point cell, int trophyBallId, int chestId) {
    Get_daily_box_event event;
    event.set_next_config_index(Data().table_id);
    event.set_next_box_id(Data().boxId);
    event.set_finish_time(Data().finishTime);
    event.set_place(place);
    Add_object_info& added = *event.mutable_object();
    if (place == BOX_LAY_PLACE_CAMP) {
        const MapObject& chest = *MapMgr::GetMapGridData(cell)->Entity();
        *added.mutable_coord() = DataConvert::GetCoord(cell);
        SetChest(*added.mutable_object(), chestId, chest.ClickOutPutMaxMount());
    } else {
        // The outer object is the ball. The chest lies inside it, with the same single tap that
        // `DropChest` gives it.
        added.mutable_object()->set_id(trophyBallId);
        SetChest(*added.mutable_object()->add_include_objects(), chestId, 1);
    }
    NetMgr::CacheSend(CmdProto::GetDailyBox, event, MapMode::Normol);
}
