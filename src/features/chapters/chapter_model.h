#pragma once

#include <array>
#include <boost/describe/enum.hpp>
#include <functional>
#include <map>
#include <memory>
#include <string_view>
#include <vector>

#include "config/row.h"
#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "map/board/map_index.h"

class Task;
struct EntityAndMonsterDataCache;
struct LevelData;
struct MapDataCache;
struct MapGridPurificationDataCache;
struct TimedChestData;
struct TipsData;

namespace google::protobuf {
template <class Element>
class RepeatedPtrField;
}

namespace GameProto {
class Chapter_data;
}

/// The state of a run through a chapter. `ChapterFlow` contains most of the transitions.
enum class ChapterState : int {
    None,
    ChapterScelet,  ///< the player chooses a chapter
    InChapterScene,
    ChallengeCountDown,
    ChapterStart,
    ChapterRun,
    ChapterPause,
    ChapterSuccess,
    ChapterFailed,
    ChapterRearedSelect,  ///< not used at present
    ChapterEnd,
};
BOOST_DESCRIBE_ENUM(ChapterState, None, ChapterScelet, InChapterScene, ChallengeCountDown, ChapterStart, ChapterRun,
                    ChapterPause, ChapterSuccess, ChapterFailed, ChapterRearedSelect, ChapterEnd)

enum class ChapterEventType : int { InChpater, ExitChapter, CacheChapter };

/// The values of `LocalChapterInfo::has_cache`.
enum ChapterCacheType : int {
    Cache_NO,
    Cache_Have,        ///< the player left the run, and pays energy to continue it
    Cache_InProgress,  ///< saved while the run was going on, so that the next login can continue it
};

/// The record of a chapter. The server stores the progress; the snapshot of an unfinished run is only on this device.
struct LocalChapterInfo {
    int index = 0;  ///< counts from 1
    int pass_count = 0;
    int str_count = 0;           ///< stars: most tasks completed in a single run, or stages won in a challenge
    int fastest_pass_time = 0;   ///< in seconds; 0 if the chapter was never passed
    int maximum_pass_count = 0;  ///< best score
    int chest_stage = 0;         ///< stage chests earned; stays at 4 after the fourth
    int chest_stage_count = 0;   ///< how often the chapter was passed since the last stage chest
    int is_ancient_god = 0;      ///< 1 after the player has tapped the chapter's ancient god

    // The snapshot of an unfinished run.
    int has_cache = Cache_NO;
    std::shared_ptr<MapDataCache> map_data;
    int cache_goal = 0;  ///< `finishCondition` when the board was saved; 0 if an earlier version saved it
    int cache_time = 0, cache_score = 0, cache_add_time = 0;
    std::shared_ptr<EntityAndMonsterDataCache> entity_data;
    int continuous_cache_count = 0;  ///< exits from this run; each raises the price to continue it
    int get_diamond_count = 0;
    std::shared_ptr<MapGridPurificationDataCache> purification_data;
    int add_time_count = 0;  ///< how often the player has bought time in this run

    bool IsUnlocked() const;
    /// True if an update has changed the chapter's goal since the board was saved, because the board may then lack
    /// objects that the new goal needs.
    bool IsOutdated() const;
    bool GoesOn() const { return has_cache != Cache_NO && !IsOutdated(); }  ///< true if the saved board is continued
    void ClearSnapshot();
    int PassesForStageChest() const;  ///< value of `chest_stage_count` that earns the next chest
};

/// The chapters, the player's records of them, and the current run.
class ChapterModel : public MapIndex {
public:
    static constexpr int TUTORIAL_OVER_INDEX = -1;
    /// How many more times a chapter must be passed for the next stage chest, by the number of chests earned so far.
    /// The last value applies to all later chests.
    static constexpr std::array<int, 4> stages{3, 5, 7, 9};
    static constexpr std::string_view Chapter_Table_Nmae = "chapter_info";

    /// Passes the old score, the new score and their difference.
    static constinit Event<void(int, int, int)> Event_ChapterScoreChange;
    /// Passes the change of `TimerCount()` and the seconds left. Raised only in challenges.
    static constinit Event<void(int, int)> Event_ChapterTimeChange;
    static constinit Event<void()> Event_UnlockAllChapter, Event_ChapterFirstTimeComplete;
    /// Raised when an object has been added to the chapter's board, after checking whether the goal is met.
    static constinit Event<void()> Event_ChapterFinishTip;
    static constinit Event<void(ChapterEventType)> Event_ChapterEventNotice;
    static constinit Event<void(ChapterState)> Event_ChapterStateChangeNotice;

    // --- all chapters

    static const std::vector<RowPtr<LevelData>>& ChapterTableDataList();
    static const std::vector<RowPtr<LevelData>>& CurPassChapterList() { return ChapterTableDataList(); }
    static const std::map<int, RowPtr<TipsData>>& TipsTableDataList();
    static OrderedMap<int, LocalChapterInfo>& ChapterDBDataDict();
    /// These two functions return null if no chapter has this index. The pointer to a record is valid until the player
    /// signs out or the game loads its data again.
    static RowPtr<LevelData> FindLevelData(int index);
    static LocalChapterInfo* FindChapterInfo(int index);

    static int ChapterTotalStartCount();  ///< number of stars that can be earned in all chapters
    static int LockedChaterStartIndex();  ///< chapters with a lower index are unlocked
    static bool IsAllUnlock();
    /// Returns the number of chapters before the first one that is not passed yet, or before the last one if there is
    /// none. Challenges count as passed.
    static int MaximumClearanceCount();
    static void UnlockAllChapter();  ///< for testing; the server is not informed

    // --- the current chapter

    static RowPtr<LevelData> CurrentLevelData() { return FindLevelData(CurrentChapterIndex); }
    /// Returns the record of the current chapter. On other maps, returns a dummy record with index 0, which is never
    /// saved.
    static LocalChapterInfo& CurrentChapterInfo();
    static RowPtr<TipsData> CurChapterTips();
    static bool IsChallengeChaper();  ///< true for a timed chapter if the player has not won all its stages
    static bool IsCache();
    /// Energy to enter the chapter. Each exit from an unfinished run adds one, up to `ChapterMaxAp`.
    static int CurrentChapterNeedAp();
    /// Like `CurrentChapterNeedAp`, but a new run always costs the chapter's basic price. Windows show this price, and
    /// the player pays it.
    static int CurrentChapterStartAp();
    static int CurrentChapterAddTimePrice();
    static int AddTimeValue();
    static int RemainingDiamondAcquisitions();  ///< gems that the current run can still yield

    // --- the run

    static constinit int timeAddCount;  ///< seconds bought in the current run
    static ChapterState ChapterStatus();
    static void SetChapterStatus(ChapterState state);
    static int ChapterScore();
    static void SetChapterScore(int score);
    static void AddChapterScore(int value);
    static void ResetChapterScore(int value);  ///< does not raise `Event_ChapterScoreChange`
    static int TotalTimeCount();               ///< time limit of the run, in seconds
    static int TimerCount();                   ///< seconds played in the run
    static void SetTimerCount(int seconds);

    /// Asks the server to start a chapter, and makes the player wait for the reply.
    static void ChapterSceneInChapterScene(int level);
    static void CheckGameSucceed();
    static void HearThatAllLandDied() { SetChapterStatus(ChapterState::ChapterFailed); }
    static bool IsGoalMet();  ///< true after the goal is met, until the state becomes `ChapterState::ChapterSuccess`
    /// True if the board holds the objects that win the chapter. During a pause, they win it only afterwards.
    static bool IsGoalOnBoard();
    static void ChapterSucceedSendServer(bool isSelectReward);
    static void SendServerChapterAction(int taskID);
    /// Plays the closing animation of a won chapter, which cures all dead cells, and then calls `callback`.
    static Task ChapterScenePurificationAllDead(std::function<void()> callback);
    static void ChapterSceneInChapterBilling();
    static void ChapterSceneBackBaseCamp();
    static void ChapterSceneBackChapterSelect();

    // --- the chosen rewards

    static OrderedMap<int, int>& selectRewaredDict();  ///< how many objects of each id were chosen
    static std::vector<int> SelectedRewards();         ///< ids of the chosen objects, one entry for each object
    static constinit int buyRewaredDiamondCount;
    static constinit RowPtr<TimedChestData> chestData;

    // --- load and save

    static void LoadDataFromServer(const google::protobuf::RepeatedPtrField<GameProto::Chapter_data>& chapters);
    static void LoadGameDataFromLocalCache();
    static void LoadSqlLitGameData();
    /// Copies the board of the current run into the chapter's record. Returns false if no run is under way; if the run
    /// has ended, also deletes its old copy.
    static bool SetLevelInfoForDB();
    static bool PriorityLoadChapter();  ///< true if an interrupted run has to be loaded instead of the home map
    static void ChapterBeforeTheGameStartsToContinue();
    /// Clears the state of the current run and the rewards chosen for it. Saves and reports nothing.
    static void ForgetRun();

private:
    static void InChapterCallBack(bool isSucceed);
    static void ChapterChallengeSucceed();
};
