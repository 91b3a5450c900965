#pragma once

#include "protocol/forward.h"

/// The firework lottery.
class FireworkActivityModel {
public:
    static void PurchaseSucceedCallBack(const GameProto::Server_send_purchase_reward& purchase);

    static int FireworkIcon();  ///< tickets held
    static void SetFireworkIcon(int count);
};
