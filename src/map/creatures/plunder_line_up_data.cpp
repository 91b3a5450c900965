/*
 * Keeps the state of line-up records and tells listeners when it changes. Records come from a
 * shared pool, which blanks them on the way out.
 */
#include "map/creatures/plunder_line_up_data.h"

#include "config/rows/monster_rows.h"
#include "ui/pools/generic_pool.h"

GenericPool<PlunderLineUpData>& PlunderLineUpData::Pool() {
    static struct BlankRecords : GenericPool<PlunderLineUpData> {
        BlankRecords() {
            Event_OutPool.Add([](PlunderLineUpData& record) { record = {.monsterSkinId = record.monsterSkinId}; });
        }
    } pool;
    return pool;
}

void PlunderLineUpData::SetState(BiologicalState state, bool on) {
    // The other flags survive. Switching `InOutpost` off in state 17 leaves 1, which is
    // `PlunderAttack`.
    const int others = static_cast<int>(lineUpState) & ~static_cast<int>(state);
    lineUpState = BiologicalState{on ? others | static_cast<int>(state) : others};
}

MonsterType PlunderLineUpData::MonsterType() const {
    return ::MonsterType{monsterData ? monsterData->type : 0};
}

void PlunderLineUpData::SetGoToBattle(bool isOnMap) {
    // The field is set first, so handlers that read it see the new value.
    goToBattle = isOnMap;
    Event_GoToBattleStateChange(isOnMap);
}

void PlunderLineUpData::SetIsDie(bool dead) {
    isDie = dead;
    Event_IsDieStateChange(dead);
}
