#pragma once

#include <string>

#include "protocol/forward.h"
#include "config/row.h"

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

    static constinit int totalScore;
    static constinit int lotteryCoin;

    // The points that an action earns; 0 while the board does not run.
    static int AdjustTask(HappyForwardActionEnum action, int tagertId, bool cacheSend, int rate);
    static int MergeObjectAdjust(const GameProto::Update_object_event& merge, bool cacheSend);
    static int MergeMonsterAdjust(const GameProto::Update_monster_event& merge, bool cacheSend);

    static std::string ActivityTime() { return {}; }  // STUB
    static RowPtr<HappinessLottery> CurrentLotteryData() { return nullptr; }  // STUB
};
