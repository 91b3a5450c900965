#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "ui/rewards/common_reward_data.h"

/// What all activities do with their goods and prices.
class ActivityGoods {
public:
    using Rewards = std::vector<CommonRewardData>;

    /// From the items of a message.
    template <class Items>
    static Rewards From(const Items& items) {
        return Rewards(items.begin(), items.end());
    }

    /// Amounts count at once; the objects come in a ball at home, which stands at this place.
    static void Grant(const Rewards& rewards, Vec3 place);

    /// The price of a row of `ProductIdData`, as the store writes it; empty without such a row.
    static std::string PriceText(int productId);
    /// The row that an activity's `recharge_code` names, or 0.
    static int ProductOf(std::string_view rechargeCode);
};
