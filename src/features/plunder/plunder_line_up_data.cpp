/*
 * Supplies blank creature records from a shared pool and switches single state flags.
 */
#include "features/plunder/plunder_line_up_data.h"

#include "ui/pools/generic_pool.h"

GenericPool<PlunderLineUpData>& PlunderLineUpData::Pool() {
    static struct BlankRecords : GenericPool<PlunderLineUpData> {
        BlankRecords() {
            Event_OutPool.Add([](PlunderLineUpData& record) { record = {}; });
        }
    } pool;
    return pool;
}

void PlunderLineUpData::SetState(BiologicalState state, bool on) {
    // The other flags survive: switching 1 off in 9 leaves 8.
    const int others = static_cast<int>(lineUpState) & ~static_cast<int>(state);
    lineUpState = BiologicalState{on ? others | static_cast<int>(state) : others};
}
