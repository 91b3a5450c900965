/*
 * Answers whether a boss fight is running with a constant false.
 */
#include "features/league/league_boss_war_fighting_mgr.h"

bool LeagueBossWarFightingMgr::IsFighting() {
    return false;  // STUB
}
