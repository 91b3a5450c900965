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

/// The current chapter of the festival, as saved on the device.
struct MajorFestivalsChapterInfo {
    int index = 1;
    int chapter_index = -1;  ///< id of a row of `EventLevelData`
    MajorFestivalsChapterCacheType cache_type = MajorFestivalsChapterCacheType::Cache_NO;
    std::shared_ptr<MapDataCache> map_data;
    std::shared_ptr<EntityAndMonsterDataCache> entity_data;
    std::shared_ptr<MapGridPurificationDataCache> purification_data;
};
BOOST_DESCRIBE_STRUCT(MajorFestivalsChapterInfo, (),
                      (index, chapter_index, cache_type, map_data, entity_data, purification_data))

/// The chapters of this month's festival, each with a map of its own. The server knows which one is current, but only
/// the device saves its board. The hundreds of a chapter's id contain the month, and the last two digits its number.
class MajorFestivalsChapterModel {
public:
    static constexpr const char* MajorfestivalsChapter_Table_Nmae = "majorfestivalschapter_info";

    static MajorFestivalsChapterInfo& CurrentChapterInfo();
    static int CurrentChapterIndex();
    static void SetCurrentChapterIndex(int value);  ///< makes this the current chapter, without a saved board
    static int CurrentChapterLevel() { return CurrentChapterIndex() % 100; }
    static int MaxChapterLevel();
    /// Returns the chapters of the month. The list is made on the first call and does not follow a change of the month.
    static const std::map<int, RowPtr<EventLevelData>>& LevelDataDict();
    static RowPtr<EventLevelData> CurrentLevelData();
    static RowPtr<EventLevelData> NextLevelData();  ///< null after the last chapter
    static bool IsCache();                          ///< true if the current chapter has a saved board
    static bool IsOnBoard();                        ///< true if the board shows the current chapter

    /// Returns the ids of the tasks that the server has recorded as done.
    static const std::vector<int>& ServerRecordTask();
    /// Returns the purchases that the server has recorded, by shop row.
    static const std::map<int, CommonRewardData>& ServerRecordShop();
    static void ClearServerRecordData();

    static void LoadGameDataFromLocaCache();
    static void LoadGameDataFromServer(int currentLevelIndex, const std::vector<unsigned>& task,
                                       const std::vector<GameProto::Common_item>& shop);
    /// Copies the board into `CurrentChapterInfo`.
    static void SaveMajorFestivalsChapterInfoForDB();
    static std::string StorageKey();  ///< key of the current player's saved chapter
    static void Forget();
};
