#pragma once

#include "protocol/forward.h"

/// The chain of gifts.
class MarathonActivityModel {
public:
    static void PurchaseSucceedCallBack(const GameProto::Server_send_purchase_reward& purchase);
};
