#pragma once

#include <string>

#include "engine/text/label.h"
#include "ui/notices/first_level_tip.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/common_object_mgr.h"

/// Returns the text that has appeared last over an object of the board.
inline std::string LastTip() {
    const auto tips = CommonObjectMgr::FirstLevelTipPool()->GetOutPoolList();
    return tips.empty() ? "" : tips.back()->des->Text();
}
