#include "features/activities/activity_task_ui_model.h"

void ActivityTaskUIModel::ActivityRechargeSuccess(const GameProto::Server_send_purchase_reward&) {}

void ActivityTaskUIModel::CheckMergeOutput(int, int) {}
