/*
 * Defines a handler for purchase rewards that does nothing with them.
 */
#include "features/activities/marathon_activity_model.h"

void MarathonActivityModel::PurchaseSucceedCallBack(const GameProto::Server_send_purchase_reward&) {}  // STUB
