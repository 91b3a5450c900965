/*
 * Gives the handbook's cache writer an empty body, which stores nothing.
 */
#include "storage/cache_writers.h"

void CacheWriters::SaveHandbookData() {}  // STUB
