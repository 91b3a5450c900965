#pragma once

#include <memory>
#include <vector>

#include "config/row.h"
#include "protocol/forward.h"

class ActivityTaskData;
class Reply;
struct PurchaseData;

/// What the island sells for money.
class IslandPurchases {
public:
    static void MS_StartPur(const RowPtr<PurchaseData>&) {}                                                  // STUB
    static bool CheckIsMsStrenghtAndLingShiActivity(const GameProto::Activity_base_data&) { return false; }  // STUB
    static void ShowMSActivityAppearUI() {}                                                                  // STUB
    static void MS_Purchase_CallBack(int, const Reply&, bool) {}                                             // STUB

    static constinit inline std::vector<std::shared_ptr<ActivityTaskData>> allMSActivityData;  ///< the newest last
    static constinit inline bool showActivityAppearUI = false;
    static constinit inline int sendOldCount = -1;
};
