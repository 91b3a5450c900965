#pragma once

#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "config/row.h"
#include "ui/rewards/common_reward_data.h"

struct EventLevelData;
struct MapDataCache;
struct EntityAndMonsterDataCache;
struct MapGridPurificationDataCache;

namespace GameProto {
class Common_item;
}

enum class MajorFestivalsChapterCacheType : int { Cache_NO, Cache_Have, Cache_InProgress };
BOOST_DESCRIBE_ENUM(MajorFestivalsChapterCacheType, Cache_NO, Cache_Have, Cache_InProgress)

/// What the device keeps of the festival's map.
struct MajorFestivalsChapterInfo {
    int index = 1;
    int chapter_index = -1;  ///< row of EventLevelData
    MajorFestivalsChapterCacheType cache_type = MajorFestivalsChapterCacheType::Cache_NO;
    std::shared_ptr<MapDataCache> map_data;
    std::shared_ptr<EntityAndMonsterDataCache> entity_data;
    std::shared_ptr<MapGridPurificationDataCache> purification_data;
};
BOOST_DESCRIBE_STRUCT(MajorFestivalsChapterInfo, (),
                      (index, chapter_index, cache_type, map_data, entity_data, purification_data))

/// The row of maps of the month's festival. The server says which one is played; its board is kept on the device.
/// A chapter's id holds the month in its hundreds and its number in the last two digits.
class MajorFestivalsChapterModel {
public:
    static constexpr const char* MajorfestivalsChapter_Table_Nmae = "majorfestivalschapter_info";

    static MajorFestivalsChapterInfo& CurrentChapterInfo();
    static int CurrentChapterIndex();
    static void SetCurrentChapterIndex(int value);  ///< begins that chapter afresh
    static int CurrentChapterLevel() { return CurrentChapterIndex() % 100; }
    static int MaxChapterLevel();
    /// The chapters of the month in which it was first asked for.
    static const std::map<int, RowPtr<EventLevelData>>& LevelDataDict();
    static RowPtr<EventLevelData> CurrentLevelData();
    static RowPtr<EventLevelData> NextLevelData();  ///< none after the last
    static bool IsCache();                          ///< the present chapter continues a saved board
    static bool IsOnBoard();                        ///< the board shows the present chapter

    /// Ids of the tasks that the server knows to be done.
    static const std::vector<int>& ServerRecordTask();
    /// What the server has recorded as bought, by shop row.
    static const std::map<int, CommonRewardData>& ServerRecordShop();
    static void ClearServerRecordData();

    static void LoadGameDataFromLocaCache();
    static void LoadGameDataFromServer(int currentLevelIndex, const std::vector<unsigned>& task,
                                       const std::vector<GameProto::Common_item>& shop);
    /// Copies the board into the record.
    static void SaveMajorFestivalsChapterInfoForDB();
    static std::string StorageKey();  ///< of the record, for the present player
    static void Forget();
};
