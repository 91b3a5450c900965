#pragma once

#include <vector>

#include "engine/base/ordered_map.h"
#include "features/plunder/daily_stages/plunder_daily_reward_item.h"
#include "net/requests/request.h"

class QelSlider;

namespace GameProto {
class Game_common_response;
class Get_plunder_stage_data_response;
}  // namespace GameProto

/// The bar of the day's wins in the raid window, and the rewards that can be claimed there. A base class of
/// `PlunderUICtrl`.
class DailyStages {
public:
    /// Updates the raid window if it is open. Call this at midnight, when the wins and rewards of the day are reset.
    static void RefreshDailyStages();
    void RequestPlunderDailyRewardData();
    void RefreshedDailyRewardsUI(const GameProto::Get_plunder_stage_data_response& data);
    void Event_ReceiveRewardClick(int stage, PlunderRewardState state);
    void RequestPlunderReceiveDailyRewardData(int stage);
    /// Returns the highest stage that this number of wins reaches, or 0.
    static int getCurrentStage(std::int64_t wins);

    Ref<QelSlider> plunderDailyStageProgress;
    std::vector<Ref<PlunderDailyRewardItem>> plunderDailyRewardItemList;  ///< beginning with stage 1
    Ref<PlunderDailyRewardShowItem> plunderDailyRewardShowItem;

    BOOST_DESCRIBE_CLASS(DailyStages, (),
                         (plunderDailyStageProgress, plunderDailyRewardItemList, plunderDailyRewardShowItem), (), ())

protected:
    void InitDailyStages();
    /// Disables the rewards until the server has sent the day's wins.
    void ShowStagesUnknown();

private:
    static void GrantStageReward(int stage, const OrderedMap<int, int>& reward);

    Request<GameProto::Game_common_response> claim;
};
