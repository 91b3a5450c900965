#include "features/social/foreign_numbers.h"

#include "config/player_rows.h"
#include "config/table_data_mgr.h"

int TameCount(unsigned count) {
    return static_cast<int>(std::min<unsigned>(count, std::numeric_limits<int>::max()));
}

int TameVipLevel(unsigned level) {
    const auto levels = TableDataMgr::GetAllVIPDatas();
    return levels.empty() ? 0 : std::min(TameCount(level), levels[levels.size() - 1]->id);
}
