#include "storage/cache_writers.h"

void CacheWriters::SaveChatSet() {}   // STUB
void CacheWriters::SaveRankData() {}  // STUB
