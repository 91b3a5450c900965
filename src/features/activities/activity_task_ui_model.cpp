#include "features/activities/activity_task_ui_model.h"

void ActivityTaskUIModel::InitActivityRed() {}                   // STUB
void ActivityTaskUIModel::Init() {}                              // STUB
void ActivityTaskUIModel::SendServerToGetAllActivityData() {}    // STUB
void ActivityTaskUIModel::MakeSureBindMobileActivityBeLast() {}  // STUB
bool ActivityTaskUIModel::HasActivityData() {
    return false;  // STUB
}

void ActivityTaskUIModel::ActivityRechargeSuccess(const GameProto::Server_send_purchase_reward&) {}  // STUB

void ActivityTaskUIModel::CheckMergeOutput(int, int) {}  // STUB
