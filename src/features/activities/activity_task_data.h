#pragma once

#include <boost/describe/class.hpp>
#include <memory>
#include <vector>

#include "core/player/common_reward_data.h"
#include "core/time/owned_timer.h"
#include "protocol/parse.h"

namespace GameProto {
class Activity_base_data;
class Activity_basic_exchange_data;
}  // namespace GameProto

/// Where the activity hub shows an activity: on the consumption page, with the market and the roulette (`RESIDENT`), or
/// in the activity list (`UNTIMED`).
enum class ActivityUIType : int { RESIDENT, UNTIMED };

/// An offer that the client creates by itself. Not used at present.
struct PersonalityActivity {
    int level = 0;  ///< also the offer's id
    int originPrice = 0;
    int currencyCount = 0;  ///< price in gems
    std::vector<CommonRewardData> rewardDic;
    int levelTime = 0;  ///< seconds left
    int levelTimer = -1;
};

/// An activity from the server, with its timers. Each full refresh of the list replaces all of these objects, so code
/// that keeps one must listen to `ActivityTaskUIModel::Event_ActivitiesReplaced`.
class ActivityTaskData {
public:
    ActivityTaskData();

    /// Stores the record and starts its timers. If the record has no end time, the old timers keep running.
    void Init(const GameProto::Activity_base_data& record);
    void Init(PersonalityActivity& offer);
    void ClearTimer() {
        activtyLifeTimer = {};
        activtyMarketLifeTimer = {};
    }

    GameProto::Activity_base_data& Data() const { return *data; }
    void SetData(const GameProto::Activity_base_data& record);
    int OnlyId() const;

    bool ShowReDot() const { return showReDot; }
    void SetShowReDot(bool shows);
    bool StopRewardRecord() const { return false; }
    int ActivtyMarketLifeTimer() const { return activtyMarketLifeTimer; }

    // Called by the timers.
    static void ActivityLifeTimerFinish(int onlyId);
    static void ActivityRequestNewData(int onlyId);
    static void ActivityShareTimeOver(int onlyId);
    static void PersonalityActivityOver(int onlyId);

    /// The timer that runs out when the activity ends. For a market or a roulette it runs out when new data is due, for
    /// a share activity when the player can share again.
    OwnedTimer activtyLifeTimer;
    OwnedTimer activtyMarketLifeTimer;
    bool infiniteTime = false;
    bool shareActivitying = false;
    int template_id = 0;
    /// price and rewards of a `PersonalityActivity`; otherwise null
    std::shared_ptr<GameProto::Activity_basic_exchange_data> basicData;

private:
    bool showReDot = true;
    std::shared_ptr<GameProto::Activity_base_data> data;
};
