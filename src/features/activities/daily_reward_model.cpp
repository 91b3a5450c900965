#include "features/activities/daily_reward_model.h"

DailyRewardData& DailyRewardModel::Data() {
    static constinit DailyRewardData data;
    return data;
}
