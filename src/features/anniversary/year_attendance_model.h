#pragma once

#include "protocol/forward.h"

/// The sign-in calendar of the anniversary.
class YearAttendanceModel {
public:
    static void ActivityRechargeSuccess(const GameProto::Server_send_purchase_reward& purchase);
};
