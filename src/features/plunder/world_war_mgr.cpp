/*
 * Provides a null manager and battle-view calls that do nothing.
 */
#include "features/plunder/world_war_mgr.h"

WorldWarMgr* WorldWarMgr::Instance() {
    return nullptr;  // STUB
}
void WorldWarMgr::AbnormalDisconnectionInit() {}  // STUB
void WorldWarMgr::Recovery() {}                   // STUB
