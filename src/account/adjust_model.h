#pragma once

#include <string_view>

/// Tells the attribution service what players reach.
class AdjustModel {
public:
    /// Tokens that the service has for the events of this build.
    static constexpr std::string_view Adjust_Event_Pay_68 = "pay068", Adjust_Event_Pay_648 = "pay648";

    static void SendAdjustEventRepeat(std::string_view token);
    /// The price in yuan.
    static void SendPurchaseEvent(float price, std::string_view ticketId, std::string_view uid,
                                  std::string_view productId);

    static void Adjust_PlayerLevel_Up_Event_Send(int level);
};
