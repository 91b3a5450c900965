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

/// What the island sells for money: its products (the pass, an area, a fox), and offers that the activities deliver.
class IslandPurchases {
public:
    // --- products
    static void MS_StartPur(const RowPtr<PurchaseData>& product);
    /// The server has delivered one. Off the island, the next load brings it.
    static void MS_Purchase_CallBack(int msgID, const Reply& response, bool isSucceed);
    static void MS_PurChaseResultHandle(const PurchaseData& product);

    // --- offers
    /// It sells supplies and brings its own texts; every other offer has a row of `PurchaseData`.
    static bool CheckIsMsStrenghtAndLingShiActivity(const GameProto::Activity_base_data& offer);
    static void ShowMSActivityAppearUI();  ///< if a new package has come

    static constinit inline std::vector<std::shared_ptr<ActivityTaskData>> allMSActivityData;  ///< the newest last
    static constinit inline bool showActivityAppearUI = false;
    static constinit inline int sendOldCount = -1;  ///< offers when the last order was finished
};
