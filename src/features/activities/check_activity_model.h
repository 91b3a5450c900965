#pragma once

#include "engine/base/event.h"

/// The daily check-in.
class CheckActivityModel {
public:
    static void Requset_CheckActivityData();

    static bool IsNovice();
    static bool JudgeCanReceiveNoviceWelfare();

    static int CheckableRewardCount() { return 0; }  // STUB
    static constinit inline Event<void()> Event_CheckableRewardCountChanged;
};
