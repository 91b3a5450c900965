#include "storage/cache_writers.h"

void CacheWriters::SaveTutorialData() {}  // STUB
