#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "core/player/common_reward_data.h"
#include "engine/base/math.h"

/// Helpers for the rewards and prices of all activities.
class ActivityGoods {
public:
    using Rewards = std::vector<CommonRewardData>;

    /// Converts the items of a message to rewards.
    template <class Items>
    static Rewards From(const Items& items) {
        return Rewards(items.begin(), items.end());
    }

    /// Gives the player these rewards. Board objects are sent to the home map, in a trophy ball at `place`.
    static void Grant(const Rewards& rewards, Vec3 place);

    /// Buys one item of an activity with the request `cmd`. When the server agrees, takes the price and grants the
    /// rewards. Calls `bought` first, unless it is null.
    static void Deal(int cmd, int activityId, int index, const CommonRewardData& price, const Rewards& rewards,
                     bool showsPopup, std::function<void()> bought = nullptr);

    /// Returns the price to show for this row of `ProductIdData`, or an empty text if there is no such row.
    static std::string PriceText(int productId);
    /// Returns the id of the `ProductIdData` row that an activity's `recharge_code` names, or 0.
    static int ProductOf(std::string_view rechargeCode);
};
