#include "features/plunder/plunder_battle_combat_record_model.h"

#include "protocol/messages.h"

void PlunderBattleCombatRecordModel::LoadDataFromServer(const GameProto::Plunder_history_list&) {}  // STUB

constinit std::vector<std::shared_ptr<GameProto::Plunder_history>>
    PlunderBattleCombatRecordModel::PlunderHistoryAbnormalDataAttackList;
