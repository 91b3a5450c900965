#pragma once

#include <memory>
#include <vector>

#include "config/row.h"

class ActivityTaskData;
class Reply;
struct PurchaseData;

namespace GameProto {
class Activity_base_data;
}

/// Things that the island sells for money: its own products (the pass, areas, a fox), and the offers of activities.
class IslandPurchases {
public:
    // --- products
    static void MS_StartPur(const RowPtr<PurchaseData>& product);
    /// Handles the delivery of a product. If the island is not being played, its next load contains the product.
    static void MS_Purchase_CallBack(int msgID, const Reply& response, bool isSucceed);
    static void MS_PurChaseResultHandle(const PurchaseData& product);

    // --- offers
    /// True for an offer of stamina or spirit stones, which has its own texts. All other offers have a row of
    /// `PurchaseData`.
    static bool CheckIsMsStrenghtAndLingShiActivity(const GameProto::Activity_base_data& offer);
    static void ShowMSActivityAppearUI();  ///< shows the newest offer if it is a new package

    /// The offers on the island; the newest comes last.
    static constinit inline std::vector<std::shared_ptr<ActivityTaskData>> allMSActivityData;
    static constinit inline bool showActivityAppearUI = false;
    /// The number of offers when the last order was completed, or -1. If the next reply contains more offers, the new
    /// one is announced.
    static constinit inline int sendOldCount = -1;
};
