#pragma once

#include <cstdint>

#include "core/app/dm_data_id.h"
#include "ui/windows/ui_base.h"

/// Says what the player lacks on the island.
class MSResourceNotEnoughUI : public UIBase {
public:
    void SetData(DMDataID, std::int64_t /*count*/) {}  // STUB
};
