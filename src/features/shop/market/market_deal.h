#pragma once

#include <functional>
#include <memory>
#include <vector>

class ActivityTaskData;

namespace GameProto {
class Activity_market_item_data;
}

/// An item for sale in the market. Both the shop's tab and the hub's page use it.
struct MarketGood {
    int activityId = 0;
    int index = 0;
    std::shared_ptr<GameProto::Activity_market_item_data> data;

    /// Returns all goods of the market, or none if `market` is null.
    static std::vector<MarketGood> AllOf(const ActivityTaskData* market);

    int Currency() const;
    int Price() const;
    bool CanPay() const;
    bool IsLimited() const;
    int Remaining() const;
    bool IsSoldOut() const { return IsLimited() && Remaining() <= 0; }

    /// Shows the item with its price. Calls `confirmed` if the player agrees and can still pay.
    void Offer(std::function<void()> confirmed) const;
    /// Asks the server to sell the item. Takes the price and grants the item only if the server agrees. Calls
    /// `bought` first, unless it is null.
    void Buy(bool showsPopup, std::function<void()> bought = nullptr) const;
};
