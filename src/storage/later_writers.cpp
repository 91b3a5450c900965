#include "storage/cache_writers.h"

// Writers of features that are not here yet. A new feature takes its own out of this list and into its folder.

void CacheWriters::SaveTutorialData() {}            // features/tutorial
void CacheWriters::SaveCommonShopData() {}          // features/shop
void CacheWriters::SaveBuildingShopData() {}        // features/shop
void CacheWriters::SaveLimitShop() {}               // features/shop
void CacheWriters::SavePaidShopData() {}            // features/shop
void CacheWriters::SavePlunderCacheData() {}        // features/plunder
void CacheWriters::SavePlunderHistoryArmyData() {}  // features/plunder
void CacheWriters::SaveTaskData() {}                // map/panels
void CacheWriters::SaveHandbookData() {}            // map/panels
void CacheWriters::SaveAvatarData() {}              // features/main
void CacheWriters::SaveAvatarFrameData() {}         // features/main
void CacheWriters::SaveVIPShopData() {}             // features/main
void CacheWriters::SaveChatSet() {}                 // features/social
void CacheWriters::SaveRankData() {}                // features/social
void CacheWriters::SaveChapterData(bool) {}         // features/chapters
void CacheWriters::SaveMajorFestivalsData() {}      // features/festival
void CacheWriters::SaveActivityRedDot() {}          // features/activities
void CacheWriters::SavePersonalityActivity() {}     // features/activities
void CacheWriters::SaveLeagueData() {}              // features/league
