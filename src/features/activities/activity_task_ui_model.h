#pragma once

#include "engine/base/event.h"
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

    static int GetActivityShowMount() { return 0; }  // STUB
    static constinit inline bool HaveActivity = false;
    static constinit inline Event<void()> Event_RefreshMianUIRedDot;
};
