#include "storage/cache_writers.h"

void CacheWriters::SaveAvatarData() {}       // STUB
void CacheWriters::SaveAvatarFrameData() {}  // STUB
void CacheWriters::SaveVIPShopData() {}      // STUB
