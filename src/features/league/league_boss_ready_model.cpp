#include "features/league/league_boss_ready_model.h"

void LeagueBossReadyModel::LoadPlunderFromLocalCache() {}  // STUB

void LeagueBossReadyModel::InitData() {}  // STUB
