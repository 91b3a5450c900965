/*
 * Caps a received VIP level at the id in the config table's last row, or at 0 without rows.
 */
#include "features/social/foreign_numbers.h"

#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/basics/saturated.h"

int TameVipLevel(unsigned level) {
    const auto levels = TableDataMgr::GetAllVIPDatas();
    return levels.empty() ? 0 : std::min(Saturated(level), levels[levels.size() - 1]->id);
}
