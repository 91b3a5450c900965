#include "features/anniversary/anniversary_model.h"

#include "config/player_rows.h"
#include "config/table_data_mgr.h"

constinit bool AnniversaryModel::Initializing = false, AnniversaryModel::Initialized = false;

int AnniversaryModel::ENTRANCE_UNLOCK_LEVEL() {
    static const int level = [] {
        const auto row = TableDataMgr::GetSingleConstValue(1605);
        return row ? row->value : 0;
    }();
    return level;
}
