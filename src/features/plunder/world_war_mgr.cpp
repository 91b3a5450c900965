#include "features/plunder/world_war_mgr.h"

WorldWarMgr* WorldWarMgr::Instance() {
    return nullptr;
}
void WorldWarMgr::AbnormalDisconnectionInit() {}
void WorldWarMgr::Recovery() {}
