#pragma once

#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "config/row.h"
#include "core/player/common_reward_data.h"
#include "engine/base/event.h"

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

/// The chapters of this month's festival, each with its own map. The board of the current chapter is saved only on this
/// device. The last four digits of a chapter's id are its month and its number, with two digits each.
class MajorFestivalsChapterModel {
public:
    static constexpr const char* MajorfestivalsChapter_Table_Nmae = "majorfestivalschapter_info";
    /// Raised when the player taps the portal to the next chapter.
    static constinit inline Event<void()> Event_PortalBeClick;

    static MajorFestivalsChapterInfo& CurrentChapterInfo();
    static int CurrentChapterIndex();
    static void SetCurrentChapterIndex(int value);  ///< also clears the board in `CurrentChapterInfo`
    static int CurrentChapterLevel() { return CurrentChapterIndex() % 100; }
    static int MaxChapterLevel();
    /// Returns the chapters of the month. The list is not updated when the month changes.
    static const std::map<int, RowPtr<EventLevelData>>& LevelDataDict();
    static RowPtr<EventLevelData> CurrentLevelData();
    static RowPtr<EventLevelData> NextLevelData();  ///< null if the current chapter is the last one
    static bool IsCache();                          ///< true if the current chapter has a saved board
    static bool IsOnBoard();                        ///< true if the board shows the current chapter

    /// Returns the ids of the tasks that the server has recorded as done.
    static const std::vector<int>& ServerRecordTask();
    /// Returns the purchases that the server has recorded, by shop row.
    static const std::map<int, CommonRewardData>& ServerRecordShop();
    /// Adds a purchase that the server has just recorded.
    static void CountPurchase(int shopRow);
    static void ClearServerRecordData();

    static void LoadGameDataFromLocaCache();
    static void LoadGameDataFromServer(int currentLevelIndex, const std::vector<unsigned>& task,
                                       const std::vector<GameProto::Common_item>& shop);
    /// Copies the open board into `CurrentChapterInfo`. If no festival map is open, or if the festival has ended, this
    /// only clears the old copy.
    static void SaveMajorFestivalsChapterInfoForDB();
    static std::string StorageKey();  ///< key of the current player's saved chapter
};
