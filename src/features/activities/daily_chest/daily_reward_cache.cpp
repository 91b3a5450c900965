// The part of `CacheWriters` that saves the daily chest.

#include "features/activities/daily_chest/daily_reward_model.h"
#include "storage/local_cache.h"

void CacheWriters::SaveDailyRewardData() {
    const DailyRewardData& chest = DailyRewardModel::Data();
    LocalCache::UpdateTable(
        "daily_reward", [&](Command& write) { write(1, chest.table_id, chest.boxId, chest.status, chest.finishTime); });
}
