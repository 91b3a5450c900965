#include "features/plunder/plunder_battle_combat_record_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "game/kept.h"
#include "protocol/messages.h"

static const Kept plunder{[](Facts& facts) {
    // A restart closes the gap of a creature that has left, so only the order counts.
    for (const PlunderLineUpData* creature : PlunderUIModel::battleLineUpList) {
        if (creature) facts["attack line-up"] += Format("{0} ", creature->monsterOnlyId);
    }
    for (const PlunderLineUpData* creature : PlunderUIModel::defensiveLineUpList) {
        if (creature) facts["defence line-up"] += Format("{0} ", creature->monsterOnlyId);
    }
    for (const auto& attack : PlunderBattleCombatRecordModel::PlunderHistoryAttackList) {
        facts["attacks"] += Format("{0}: {1} {2}; ", attack->enemy_id(), attack->trophy_change(), attack->win_flag());
    }
}};
