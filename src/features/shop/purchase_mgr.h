#pragma once

#include <string_view>

#include "protocol/forward.h"

/// Purchases with money.
class PurchaseMgr {
public:
    /// The player has received what this order paid for.
    static void FinishTicket(unsigned ticketId);

    static bool IsPurchasing();  ///< an order, a payment or a receipt is on its way
    static bool IsPayBegin();    ///< the platform has taken over
    static void EndPurchase();

    static void StartPurchase(RechargeProto::Recharge_type purchaseType, int purchaseTypeValue, int productIdentifier,
                              std::string_view detail);
    static void BeginRestore(bool showRestoreUI);
};
