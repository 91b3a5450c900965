/*
 * Counts the living waits, so that overlapping ones keep the mask up until the last ends.
 */
#include "core/app/player_wait.h"

#include "core/app/map_scene_mgr.h"

namespace {
constinit int waits = 0;
}

PlayerWait::PlayerWait() {
    ++waits;
    MapSceneMgr::RefreshFullSceneMask();
}

PlayerWait::~PlayerWait() {
    --waits;
    MapSceneMgr::RefreshFullSceneMask();
}

bool PlayerWait::IsOn() {
    return waits > 0;
}
