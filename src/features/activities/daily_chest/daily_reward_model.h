#pragma once

#include <string_view>

#include "config/row.h"
#include "core/basics/point.h"
#include "engine/base/event.h"

struct RankData;

namespace GameProto {
class Treasure_data;
enum Box_lay_place : int;
}  // namespace GameProto

struct DailyRewardData {
    int table_id = 0;    ///< raid rank, which decides the kind of chest
    int boxId = 0;       ///< the chest's map object
    int status = 0;      ///< a `GameProto::Treasure_box_status`
    int finishTime = 0;  ///< when the chest is ripe, in server seconds
};

/// The chest that grows on its tree once a day. Its kind follows the player's raid rank until the chest is picked.
class DailyRewardModel {
public:
    static constexpr int REWARD_DELTA_TIME = 82'800;
    static constexpr std::string_view Daily_Reward_DBTable_Name = "daily_reward";
    static constexpr int kFirstChest = 72601;  ///< a new player's first chest, regardless of rank

    static constinit inline Event<void()> Event_DataInitialized;

    static void InitializeLoadServerData(const GameProto::Treasure_data& data);
    static DailyRewardData& Data();
    static RowPtr<RankData> NextRankData();  ///< next higher rank that gives a different chest, or null

    /// Adapts the chest to the player's rank. Returns false if this chest does not depend on the rank.
    static bool RefreshChestData();
    static void NextChestData();
    /// Tells the server which chest was picked and which one grows next.
    static void GetChestSendServer(GameProto::Box_lay_place place, Point cell, int trophyBallId, int chestId);
};
