/*
 * Gives the handbook list a start-up call that has no effect.
 */
#include "monsters/monster_illustration_msg_model.h"

void MonsterIllustrationMsgModel::Initialize() {}  // STUB
