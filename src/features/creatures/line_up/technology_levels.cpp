/*
 * Finds what an alliance technology of a given type and level adds, by searching the config table
 * row by row.
 */
#include "features/creatures/line_up/technology_levels.h"

#include "config/rows/league_rows.h"
#include "config/table_data_mgr.h"
#include "protocol/messages.h"

using GameProto::BLACK_TECH_TYPE_HP;

int TechnologyLevels::GetOwnerTechnologyAddon(GameProto::Black_tech_type type) {
    // Here and in `GetTechnologyAddOn`, a type other than hit points is treated as attack.
    return GetTechnologyAddOn(type, type == BLACK_TECH_TYPE_HP ? hpLevel : attackLevel);
}

int TechnologyLevels::GetTechnologyAddOn(int type, int level) {
    const auto row = GetTechnologyTableData(type, level);
    if (!row) return 0;
    return type == BLACK_TECH_TYPE_HP ? row->hpIncrease : row->attackIncrease;
}

RowPtr<AllianceScienceData> TechnologyLevels::GetTechnologyTableData(int type, int level) {
    for (const auto& row : TableDataMgr::GetAllAllianceScienceDatas()) {
        if (row->type == type && row->level == level) return row;
    }
    // The empty pointer tells `GetTechnologyAddOn` to return 0.
    return {};
}
