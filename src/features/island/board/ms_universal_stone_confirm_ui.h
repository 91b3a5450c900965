#pragma once

#include "config/loot_rows.h"
#include "engine/base/event.h"
#include "ui/windows/ui_base.h"

/// Asks whether the universal stone shall be used up in a merge.
class MSUniversalStoneConfirmUI : public UIBase {
public:
    /// What is merged, what comes of it, and whether one object is left over.
    void SetData(Article /*mergeData*/, Article /*tagertData*/, bool /*last*/) {}

    Event<void(bool)> Event_ResultCallBack;
};
