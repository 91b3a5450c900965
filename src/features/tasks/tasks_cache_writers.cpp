/*
 * An empty writer: calling it returns at once and saves nothing.
 */
#include "storage/cache_writers.h"

void CacheWriters::SaveTaskData() {}  // STUB
