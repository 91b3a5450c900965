/*
 * Gives the creature registry empty start and clearing calls, and a count of zero.
 */
#include "monsters/monster_mgr.h"

void MonsterMgr::Init() {}
void MonsterMgr::ClearMonsterLineUpData() {}
int MonsterMgr::AllMonsterCount() {
    return 0;
}
