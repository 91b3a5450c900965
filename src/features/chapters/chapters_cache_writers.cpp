/*
 * The chapter save defined here ignores its argument and writes nothing.
 */
#include "storage/cache_writers.h"

void CacheWriters::SaveChapterData(bool) {}  // STUB
