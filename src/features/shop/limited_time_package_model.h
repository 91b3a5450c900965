#pragma once

#include "engine/base/event.h"

struct LimitedTimePackageData {
    int TimerID() const { return -1; }  // STUB
};

/// The package that is on offer for a short time.
class LimitedTimePackageModel {
public:
    static void LoadGameDataFromServer();

    static const LimitedTimePackageData* CurrentData() { return nullptr; }  // STUB
    static constinit inline Event<void()> Event_ExchangeSuccessed;
    static constinit inline Event<void()> Event_LoadGameDataOver;
    static constinit inline Event<void()> Event_EndOfCountdown;
};
