#include "storage/cache_writers.h"

void CacheWriters::SaveLeagueData() {}  // STUB
