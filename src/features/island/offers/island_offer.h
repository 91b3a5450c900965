#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/player/common_reward_data.h"

class ActivityTaskData;
class CountdownLabel;

/// The texts, picture and rewards of an island offer, ready for display.
struct IslandOffer {
    explicit IslandOffer(const ActivityTaskData& activity);

    static void Buy(const ActivityTaskData& activity);
    static void ShowTimeLeft(CountdownLabel& label, const std::shared_ptr<ActivityTaskData>& activity);

    std::string title, description, price, oldPrice;
    std::string icon = "ms_activity_bg_17";
    std::vector<CommonRewardData> rewards;  ///< VIP points come last
};
