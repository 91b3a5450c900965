#include "storage/cache_writers.h"

void CacheWriters::SaveCommonShopData() {}    // STUB
void CacheWriters::SaveBuildingShopData() {}  // STUB
void CacheWriters::SaveLimitShop() {}         // STUB
void CacheWriters::SavePaidShopData() {}      // STUB
