#include "features/plunder/plunder_fighting_mgr.h"

bool PlunderFightingMgr::IsFighting() {
    return false;  // STUB
}
