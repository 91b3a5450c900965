#pragma once

#include "config/row.h"

class Reply;
struct PurchaseData;

/// The island's own products for money: the pass, areas, a fox.
class IslandPurchases {
public:
    static void MS_StartPur(const RowPtr<PurchaseData>& product);
    /// Handles the server's message that a product has been paid for.
    static void MS_Purchase_CallBack(int msgID, const Reply& response, bool isSucceed);
    static void MS_PurChaseResultHandle(const PurchaseData& product);
};
