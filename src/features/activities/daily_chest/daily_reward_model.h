#pragma once

#include <string_view>

#include "config/agreed_values.h"
#include "config/row.h"
#include "core/basics/point.h"
#include "engine/base/event.h"

struct RankData;

namespace GameProto {
class Treasure_data;
enum Box_lay_place : int;
}  // namespace GameProto

struct DailyRewardData {
    int table_id = 0;    ///< id of the raid rank that decides the kind of chest
    int boxId = 0;       ///< id of the chest's map object
    int status = 0;      ///< a `GameProto::Treasure_box_status`
    int finishTime = 0;  ///< when the chest is ripe, in server seconds
};

/// The daily chest, which grows on a tree beside the home map. Until the player picks the chest, its kind changes with
/// the player's raid rank.
class DailyRewardModel {
public:
    static constexpr int REWARD_DELTA_TIME = AgreedValues::DailyChestSeconds;
    static constexpr std::string_view Daily_Reward_DBTable_Name = "daily_reward";
    static constexpr int kFirstChest = 72601;  ///< a new player's first chest, regardless of rank

    static constinit inline Event<void()> Event_DataInitialized;

    static void InitializeLoadServerData(const GameProto::Treasure_data& data);
    static DailyRewardData& Data();
    static RowPtr<RankData> NextRankData();  ///< next higher rank that gives a different chest, or null

    /// Replaces the chest with the one for the player's current rank. Returns false if there is no chest, or if it is
    /// `kFirstChest`.
    static bool RefreshChestData();
    static void NextChestData();
    /// Tells the server which chest was picked and which one grows next.
    static void GetChestSendServer(GameProto::Box_lay_place place, Point cell, int trophyBallId, int chestId);
};
