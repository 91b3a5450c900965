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
    /// Handles the server's message that a product has been paid for.
    static void MS_Purchase_CallBack(int msgID, const Reply& response, bool isSucceed);
    static void MS_PurChaseResultHandle(const PurchaseData& product);

    // --- offers
    /// True if the offer contains stamina or spirit stones.
    static bool CheckIsMsStrenghtAndLingShiActivity(const GameProto::Activity_base_data& offer);
    /// Announces a new offer, unless it contains stamina or spirit stones.
    static void ShowMSActivityAppearUI();

    /// The offers on the island; the newest comes last.
    static constinit inline std::vector<std::shared_ptr<ActivityTaskData>> allMSActivityData;
    static constinit inline bool showActivityAppearUI = false;
    /// The number of offers when `MS_FinishOrder_Server` last asked for new ones, or -1 if it has not asked yet. If
    /// there are more offers afterwards, one of them is new.
    static constinit inline int sendOldCount = -1;
};
