/*
 * Restores an outpost from saved data. The line-up records of the stationed creatures must already
 * exist in `MonsterMgr`, because loading looks them up by id and marks them as stationed.
 */
#include "map/creatures/outpost.h"

#include <algorithm>

#include "config/rows/const_values.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "storage/map_object_game_data.h"

constinit int Outpost::OUTPOST_RESET_TIME = 0;

void Outpost::InitializeOutpost() {
    *this = Outpost();
}

void Outpost::InitializeOutpost(const MapObjectGameData& data) {
    stationedList = data.stationed_List;
    unlockList = data.slotUnlockList;
    // Both lists share their indexes: the record in slot 2 belongs to the id in slot 2. A slot
    // without a record stays null and is skipped below.
    std::ranges::transform(stationedList, lineUpList.begin(), MonsterMgr::GetMonsterLineUp);
    for (PlunderLineUpData* record : lineUpList) {
        if (record) record->SetState(BiologicalState::InOutpost, true);
    }
    if (const auto row = TableDataMgr::GetSingleConstValue(ConstValues::AnniversaryOutpostRestTime))
        OUTPOST_RESET_TIME = row->value;
}

bool Outpost::ContainsMonster(int onlyId) const {
    return std::ranges::find(stationedList, onlyId) != stationedList.end();
}
