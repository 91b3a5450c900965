/*
 * Builds a stage from the server's record and lets its status move only forward, telling listeners
 * after each accepted call.
 */
#include "features/activities/check_in/check_in_records.h"

#include "engine/base/debug.h"
#include "features/activities/activity_goods.h"
#include "protocol/messages.h"

CheckStageGameData::CheckStageGameData(const GameProto::Sign_in_common_data& record, int index)
    : index(index), day(static_cast<int>(record.count())), rewardList(ActivityGoods::From(record.reward())) {}

void CheckStageGameData::SetStatus(CheckRewardStatus newStatus) {
    // Setting the same status again passes and notifies the listeners once more.
    if (newStatus < status) return Debug::LogError("错误，签到阶段性奖励状态回退");
    status = newStatus;
    Event_OnRewardStatusChanged();
}
