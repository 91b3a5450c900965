#pragma once

#include <memory>
#include <vector>

#include "core/player/common_reward_data.h"
#include "core/time/owned_timer.h"
#include "engine/base/event.h"

namespace GameProto {
class Limited_time_package_data;
}

/// A package of two rewards that costs gems. Its countdown starts in the constructor.
class LimitedTimePackageData {
public:
    Event<void()> Event_CountdownOver;

    explicit LimitedTimePackageData(const GameProto::Limited_time_package_data& serverData);
    LimitedTimePackageData(const LimitedTimePackageData&) = delete;

    int ID() const { return id; }
    int RemainingTime() const { return remainingTime; }  ///< seconds left when the package arrived; doesn't count down
    int NeedDiamond() const { return needDiamond; }
    int TimerID() const { return timerID; }

    std::vector<CommonRewardData> RewardList;

private:
    int id = 0, remainingTime = 0, needDiamond = 0;
    OwnedTimer timerID;
};

/// The package that the server offers for a short time.
class LimitedTimePackageModel {
public:
    static constinit inline Event<void()> Event_ExchangeSuccessed;
    static constinit inline Event<void()> Event_LoadGameDataOver;
    static constinit inline Event<void()> Event_EndOfCountdown;

    static void LoadGameDataFromServer();
    static const LimitedTimePackageData* CurrentData();  ///< null if there is no offer
    /// Replaces the current package.
    static void Offer(const GameProto::Limited_time_package_data& serverData);
    /// Removes the package, and raises `Event_ExchangeSuccessed`. Call this when the package has been bought.
    static void ExchangePackage();
};
