/*
 * Defines the storage of `DestoryList`, which is initialised at compile time.
 */
#include "features/league/league_boss_war_mgr.h"

void LeagueBossWarMgr::SetBaseLayer(SceneObject&) {}  // STUB
constinit std::vector<Ref<SceneObject>> LeagueBossWarMgr::DestoryList;
