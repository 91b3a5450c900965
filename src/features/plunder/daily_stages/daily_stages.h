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

/// The bar of the day's wins in the raid window, and the claims of its rewards. A facet of `PlunderUICtrl`.
class DailyStages {
public:
    /// In an open window: with the day go its wins and rewards.
    static void RefreshDailyStages();
    void RequestPlunderDailyRewardData();
    void RefreshedDailyRewardsUI(const GameProto::Get_plunder_stage_data_response& data);
    void Event_ReceiveRewardClick(int stage, PlunderRewardState state);
    void RequestPlunderReceiveDailyRewardData(int stage);
    /// The highest stage that so many wins reach; 0 for none.
    static int getCurrentStage(std::int64_t wins);

    Ref<QelSlider> plunderDailyStageProgress;
    std::vector<Ref<PlunderDailyRewardItem>> plunderDailyRewardItemList;  ///< stage 1 first
    Ref<PlunderDailyRewardShowItem> plunderDailyRewardShowItem;

    BOOST_DESCRIBE_CLASS(DailyStages, (),
                         (plunderDailyStageProgress, plunderDailyRewardItemList, plunderDailyRewardShowItem), (), ())

protected:
    void InitDailyStages();
    /// Nothing can be pressed until the server has told the day's wins.
    void ShowStagesUnknown();

private:
    static void GrantStageReward(int stage, const OrderedMap<int, int>& reward);

    Request<GameProto::Game_common_response> claim;
};
