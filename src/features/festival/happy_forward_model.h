#pragma once

#include <memory>
#include <string>
#include <vector>

#include "config/row.h"
#include "protocol/forward.h"

class MonthlyActivityBaseData;
struct HappinessLottery;
struct HappinessShop;
struct MsgData;

enum class HappyForwardActionEnum : int { Collect = 2, SpecifiedCollect = 4 };

/// The happiness board.
class HappyForwardModel {
public:
    static void Initialize();  ///< once, when the application starts
    static bool IsOpen();
    static void BuyShop(const HappinessShop& goods);  ///< takes both prices
    /// Counts a report that an earlier run could not deliver.
    static void CheckServerCacheMsg(const MsgData& report);

    using Record = std::shared_ptr<MonthlyActivityBaseData>;
    static constinit inline Record happyData;
    static void LoadDataFromServer(const Record&) {}                            // STUB
    static void LoadActionType(const GameProto::Festival_happiness_config&) {}  // STUB
    /// The keys of `actionScoreDic`.
    static std::vector<HappyForwardActionEnum> ActionTypes() { return {}; }  // STUB

    static constinit int totalScore;
    static constinit int lotteryCoin;

    // The points that an action earns; 0 while the board does not run.
    static int AdjustTask(HappyForwardActionEnum action, int tagertId, bool cacheSend, int rate);
    static int MergeObjectAdjust(const GameProto::Update_object_event& merge, bool cacheSend);
    static int MergeMonsterAdjust(const GameProto::Update_monster_event& merge, bool cacheSend);

    static std::string ActivityTime() { return {}; }                          // STUB
    static RowPtr<HappinessLottery> CurrentLotteryData() { return nullptr; }  // STUB
};
