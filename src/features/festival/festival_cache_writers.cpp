#include "storage/cache_writers.h"

void CacheWriters::SaveMajorFestivalsData() {}  // STUB
