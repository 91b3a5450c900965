#include "features/activities/activity_task_ui_model.h"
#include "protocol/messages.h"

void ActivityTaskUIModel::InitActivityRed() {}                   // STUB
void ActivityTaskUIModel::Init() {}                              // STUB
void ActivityTaskUIModel::SendServerToGetAllActivityData() {}    // STUB
void ActivityTaskUIModel::MakeSureBindMobileActivityBeLast() {}  // STUB
bool ActivityTaskUIModel::HasActivityData() {
    return false;  // STUB
}

void ActivityTaskUIModel::ActivityRechargeSuccess(const GameProto::Server_send_purchase_reward&) {}  // STUB

void ActivityTaskUIModel::CheckMergeOutput(int, int) {}  // STUB

std::vector<std::string> ActivityTaskUIModel::GetString(const ActivityTaskData& activity) {
    return {activity.Data().name_cn(), activity.Data().des_cn()};  // STUB
}
