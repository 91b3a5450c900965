#include "storage/cache_writers.h"

void CacheWriters::SaveActivityRedDot() {}       // STUB
void CacheWriters::SavePersonalityActivity() {}  // STUB
