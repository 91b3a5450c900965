#include "storage/cache_writers.h"

// The writer of the history stands beside its reader, in plunder_battle_combat_record_model.cpp.

void CacheWriters::SavePlunderCacheData() {}  // STUB
