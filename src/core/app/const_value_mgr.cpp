#include "core/app/const_value_mgr.h"

#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/running_game.h"
#include "engine/base/debug.h"

constinit int ConstValueMgr::mergeExtraAp = 0;
constinit int ConstValueMgr::skipSleepExtraAp = 0;
constinit int ConstValueMgr::chapterMaxAp = 0;

namespace {
/// Reads a constant from its table. If its row is missing, logs an error and leaves the value unchanged.
void Update(int& value, int id) {
    if (const auto row = TableDataMgr::GetSingleConstValue(id)) {
        value = row->value;
    } else {
        Debug::LogError("ConstValue " + std::to_string(id) + " is missing");
    }
}
}  // namespace

int ConstValueMgr::ValueOf(int id) {
    const auto row = TableDataMgr::GetSingleConstValue(id);
    return row ? row->value : 0;
}

void ConstValueMgr::BindEvent() {
    RunningGame::Event_GameResReady.Add(&Response_InitializeConstValue);
}

void ConstValueMgr::Response_InitializeConstValue() {
    Update(mergeExtraAp, Merge_Monster_Extra_Ap_ID);
    Update(skipSleepExtraAp, Skip_Sleep_Extra_Ap_ID);
    Update(chapterMaxAp, Chapter_MaxAP_ID);
}
