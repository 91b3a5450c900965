#pragma once

#include "engine/base/math.h"
#include "protocol/forward.h"
#include "ui/rewards/common_reward_data.h"

/// What a visitor asks for.
struct ExchangeActivityGameData {
    CommonRewardData NeedItem;
    int CurrentCount = 0;
};

/// The festival whose visitors ask for things from the home map.
class ExchangeActivityModel {
public:
    static constexpr int ExchangeActivityItem_ID = 70027;
    static constinit bool PlayingAnimation;
    static void IntializeGameData(const GameProto::Large_festival_event_data&) {}  // STUB
    static ExchangeActivityGameData* GetExchangeActivityData(int onlyID);
    static void TryChangeCurrentCount(int id);                 ///< there are more or fewer of this object now
    static void TryCreateExchangeActivityTask(Vec3 position);  ///< after a merge there
};
