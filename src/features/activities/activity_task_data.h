#pragma once

#include <boost/describe/class.hpp>
#include <memory>
#include <vector>

#include "protocol/parse.h"
#include "ui/rewards/common_reward_data.h"

namespace GameProto {
class Activity_base_data;
class Activity_basic_exchange_data;
}  // namespace GameProto

/// In which list an activity is shown: the consumption page of the hub, or the activity list.
enum class ActivityUIType : int { RESIDENT, UNTIMED };

/// An offer that the client makes by itself. Nothing makes one at present.
struct PersonalityActivity {
    int level = 0;  ///< also its id
    int originPrice = 0;
    int currencyCount = 0;  ///< gems
    std::vector<CommonRewardData> rewardDic;
    int levelTime = 0;  ///< seconds that are left
    int levelTimer = -1;
};

/// What an activity's record holds in `any_data`; empty when that cannot be read.
template <class Payload, class Record>
Payload PayloadOf(const Record& record) {
    Payload payload;
    return ParseMessage(record.any_data().value(), payload) ? payload : Payload();
}

/// One activity of the server with its timers. It lives until the next full refresh, so whoever keeps one follows
/// `ActivityTaskUIModel::Event_ActivitiesReplaced`.
class ActivityTaskData {
public:
    ActivityTaskData();

    /// Takes the record and arms the timers for it. A record without an end leaves the old timers running.
    void Init(const GameProto::Activity_base_data& record);
    void Init(PersonalityActivity& offer);
    void ClearTimer();

    GameProto::Activity_base_data& Data() const { return *data; }
    void SetData(const GameProto::Activity_base_data& record);
    int OnlyId() const;

    bool ShowReDot() const { return showReDot; }
    void SetShowReDot(bool shows);
    bool StopRewardRecord() const { return false; }
    int ActivtyMarketLifeTimer() const { return activtyMarketLifeTimer; }

    // What the timers call.
    static void ActivityLifeTimerFinish(int onlyId);
    static void ActivityRequestNewData(int onlyId);
    static void ActivityShareTimeOver(int onlyId);
    static void PersonalityActivityOver(int onlyId);

    int activtyLifeTimer = -1;  ///< to the end; of a market or a roulette to its next data, of a share to its next turn
    int activtyMarketLifeTimer = -1;
    bool infiniteTime = false;
    bool shareActivitying = false;
    bool IsBuying = false;
    int template_id = 0;
    std::shared_ptr<GameProto::Activity_basic_exchange_data> basicData;  ///< the bundle of a personal offer

private:
    bool showReDot = true;
    std::shared_ptr<GameProto::Activity_base_data> data;
};
