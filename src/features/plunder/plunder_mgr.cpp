#include "features/plunder/plunder_mgr.h"

MapObject* PlunderMgr::FindOneMonster(const MapObject&) {
    return nullptr;  // STUB
}
