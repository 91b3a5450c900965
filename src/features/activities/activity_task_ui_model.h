#pragma once

#include "protocol/forward.h"

/// Activities that the server offers.
class ActivityTaskUIModel {
public:
    static void InitActivityRed();
    static void Init();
    static void SendServerToGetAllActivityData();
    static void MakeSureBindMobileActivityBeLast();
    static bool HasActivityData();  ///< the list of shown activities has arrived

    static void ActivityRechargeSuccess(const GameProto::Server_send_purchase_reward& purchase);

    static void CheckMergeOutput(int id, int count);
};
