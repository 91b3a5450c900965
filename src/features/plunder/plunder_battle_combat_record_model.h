#pragma once

#include <memory>
#include <vector>

#include "protocol/forward.h"

/// The raids that the player has made and suffered.
class PlunderBattleCombatRecordModel {
public:
    static void LoadDataFromServer(const GameProto::Plunder_history_list& history);

    /// Those that ended without a result.
    static constinit std::vector<std::shared_ptr<GameProto::Plunder_history>> PlunderHistoryAbnormalDataAttackList;
};
