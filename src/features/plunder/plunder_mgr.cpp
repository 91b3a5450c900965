#include "features/plunder/plunder_mgr.h"

MapObject* PlunderMgr::FindOneMonster(const MapObject&) {
    return nullptr;  // STUB
}

FightingCamp PlunderMgr::GetMonsterFightingCamp(const MapObject&) {
    return {};  // STUB
}

void PlunderMgr::StopEnterFightingAnimation() {}  // STUB
void PlunderMgr::StopFinghtAnimation() {}         // STUB
