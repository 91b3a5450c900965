#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "ui/rewards/common_reward_data.h"

/// What all activities do with their goods and prices.
class ActivityGoods {
public:
    using Rewards = std::vector<CommonRewardData>;
    /// Of one line of a reward; a larger count from the server is cut to it.
    static constexpr int kMostObjects = 1000;

    /// From the items of a message.
    template <class Items>
    static Rewards From(const Items& items) {
        return Rewards(items.begin(), items.end());
    }

    static bool IsAmount(int id);  ///< a currency or a skin piece
    /// The board objects among the rewards, each as often as it is given.
    static std::vector<int> ObjectsOf(const Rewards& rewards);
    /// Gives the player the rest.
    static void GrantAmounts(const Rewards& rewards);

    /// Of a row of `ProductIdData`, as the store writes it; empty without such a row.
    static std::string PriceText(int productId);
    /// The row that an activity's `recharge_code` names, or 0.
    static int ProductOf(std::string_view rechargeCode);
};
