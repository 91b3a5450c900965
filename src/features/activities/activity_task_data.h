#pragma once

#include <memory>

#include "protocol/forward.h"

enum class ActivityUIType : int { RESIDENT, UNTIMED };

/// One activity with its timers.
class ActivityTaskData {  // STUB
public:
    const GameProto::Activity_base_data& Data() const { return *data; }
    int ActivtyMarketLifeTimer() const { return activtyMarketLifeTimer; }

    int activtyLifeTimer = -1, activtyMarketLifeTimer = -1;
    std::shared_ptr<GameProto::Activity_base_data> data;
};
