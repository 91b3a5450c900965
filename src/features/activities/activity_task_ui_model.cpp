#include "features/activities/activity_task_ui_model.h"

void ActivityTaskUIModel::InitActivityRed() {}
void ActivityTaskUIModel::Init() {}
void ActivityTaskUIModel::SendServerToGetAllActivityData() {}
void ActivityTaskUIModel::MakeSureBindMobileActivityBeLast() {}
bool ActivityTaskUIModel::HasActivityData() {
    return false;
}

void ActivityTaskUIModel::ActivityRechargeSuccess(const GameProto::Server_send_purchase_reward&) {}

void ActivityTaskUIModel::CheckMergeOutput(int, int) {}
