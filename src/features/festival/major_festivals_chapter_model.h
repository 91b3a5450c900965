#pragma once

#include <memory>
#include <vector>

#include "config/row.h"
#include "ui/rewards/common_reward_data.h"

struct EventLevelData;
struct MapDataCache;
struct EntityAndMonsterDataCache;
struct MapGridPurificationDataCache;

/// What is kept of the festival's map.
struct MajorFestivalsChapterInfo {
    int cache_type = 0;  ///< 1: the board below is to be continued
    std::shared_ptr<MapDataCache> map_data;
    std::shared_ptr<EntityAndMonsterDataCache> entity_data;
    std::shared_ptr<MapGridPurificationDataCache> purification_data;
};

/// The maps of the monthly festival.
class MajorFestivalsChapterModel {
public:
    static constinit int CurrentChapterIndex;
    static MajorFestivalsChapterInfo& CurrentChapterInfo();
    static RowPtr<EventLevelData> CurrentLevelData();
    static bool IsCache();  ///< the present chapter continues a saved board
    /// Ids of the tasks that the server knows to be done.
    static const std::vector<int>& ServerRecordTask();
    static RowPtr<EventLevelData> NextLevelData();  ///< none after the last
    /// What the server has recorded as bought, by shop row.
    static std::map<int, CommonRewardData> ServerRecordShop() { return {}; }  // STUB
};
