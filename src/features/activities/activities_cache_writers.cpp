/*
 * Writes the activities' red-dot state and the personal offers to their local tables, with one
 * write call per save. Neither save does anything while its table does not exist.
 */
#include "features/activities/activity_task_ui_model.h"
#include "storage/local_cache.h"

namespace {

// Each id and count in `rewardDic` becomes its own object, so the pair 5 and 2 is stored as
// {"rewardID": 5, "rewardCount": 2}.
boost::json::object ToRecord(const PersonalityActivity& offer) {
    boost::json::array rewards;
    for (const auto& [id, count] : offer.rewardDic) {
        rewards.push_back(boost::json::object{{"rewardID", id}, {"rewardCount", count}});
    }
    return {{"level", offer.level}, {"originPrice", offer.originPrice}, {"currencyCount", offer.currencyCount},
            {"rewardDic", rewards}, {"levelTime", offer.levelTime},     {"levelTimer", offer.levelTimer}};
}

}  // namespace

void CacheWriters::SaveActivityRedDot() {
    if (!LocalCache::CheckHasTable("ActivityRedDot")) return;
    LocalCache::UpdateTable("ActivityRedDot", [](Command& write) {
        write(1, ActivityTaskUIModel::showLottryRedDot ? 1 : 0, ActivityTaskUIModel::showLottryTime,
              ToJson(ActivityTaskUIModel::redDotList));
    });
}

void CacheWriters::SavePersonalityActivity() {
    if (!LocalCache::CheckHasTable("PersonalityActivity")) return;
    // Must come before the loop, because `ToRecord` copies `levelTime` and `levelTimer` as they
    // are at that moment.
    ActivityTaskUIModel::SyncPersonalActivityTimer();
    boost::json::array offers;
    for (const PersonalityActivity& offer : ActivityTaskUIModel::allPersonalityData) offers.push_back(ToRecord(offer));
    LocalCache::UpdateTable("PersonalityActivity", [&](Command& write) { write(1, boost::json::serialize(offers)); });
}
