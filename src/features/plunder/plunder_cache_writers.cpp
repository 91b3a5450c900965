#include "storage/cache_writers.h"

void CacheWriters::SavePlunderCacheData() {}        // STUB
void CacheWriters::SavePlunderHistoryArmyData() {}  // STUB
