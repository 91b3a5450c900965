#include "features/activities/daily_reward_model.h"

void DailyRewardModel::InitializeLoadServerData(const GameProto::Treasure_data&) {}  // STUB

DailyRewardData& DailyRewardModel::Data() {
    static constinit DailyRewardData data;
    return data;
}
