#pragma once

#include <string_view>
#include <vector>

#include "protocol/forward.h"

/// Purchases with money.
class PurchaseMgr {
public:
    struct PurchaseItem {
        std::string prcie, describe;
    };
    static PurchaseItem& currentItem() {  // STUB
        static PurchaseItem item;
        return item;
    }

    static void CompleteEnterGameRestore();
    static void CheckTickets(const std::vector<unsigned>& ticketIds);
    static void SendReceiptFinish(bool isSucceed, std::string_view info);
    static void PurchaseFailed(std::string_view reason);

    /// The player has received what this order paid for.
    static void FinishTicket(unsigned ticketId);

    static bool IsPurchasing();  ///< an order, a payment or a receipt is on its way
    static bool IsPayBegin();    ///< the platform has taken over
    static void EndPurchase();

    static void StartPurchase(RechargeProto::Recharge_type purchaseType, int purchaseTypeValue, int productIdentifier,
                              std::string_view detail);
    static void BeginRestore(bool showRestoreUI);
};
