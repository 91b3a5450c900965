#pragma once

#include <functional>
#include <memory>
#include <vector>

class ActivityTaskData;

namespace GameProto {
class Activity_market_item_data;
}

/// One good of the market, as the shop's tab and the hub's page both sell it.
struct MarketGood {
    int activityId = 0;
    int index = 0;
    std::shared_ptr<GameProto::Activity_market_item_data> data;

    /// None without a market.
    static std::vector<MarketGood> AllOf(const ActivityTaskData* market);

    int Currency() const;
    int Price() const;
    bool CanPay() const;
    bool IsLimited() const;
    int Remaining() const;
    bool IsSoldOut() const { return IsLimited() && Remaining() <= 0; }

    /// Shows it with its price; `confirmed` runs if the player agrees and can still pay.
    void Offer(std::function<void()> confirmed) const;
    /// The server decides; then the player pays and gets it. `ended` runs once, whatever the outcome.
    void Buy(bool showsPopup, std::function<void(bool isBought)> ended) const;
};
