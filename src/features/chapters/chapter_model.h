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

/// How far a run through a chapter has come. The ways between these stand in `ChapterFlow`.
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
    ChapterRearedSelect,  ///< never entered
    ChapterEnd,
};
BOOST_DESCRIBE_ENUM(ChapterState, None, ChapterScelet, InChapterScene, ChallengeCountDown, ChapterStart, ChapterRun,
                    ChapterPause, ChapterSuccess, ChapterFailed, ChapterRearedSelect, ChapterEnd)

enum class ChapterEventType : int { InChpater, ExitChapter, CacheChapter };

/// The values of `LocalChapterInfo::has_cache`.
enum ChapterCacheType : int {
    Cache_NO,
    Cache_Have,        ///< the player left the run, and pays to go on with it
    Cache_InProgress,  ///< the game stopped in the run, which the next login goes on with
};

/// What is kept of a chapter. The server has the progress; the snapshot of an unfinished run stays on the device.
struct LocalChapterInfo {
    int index = 0;  ///< counts from 1
    int pass_count = 0;
    int str_count = 0;           ///< stars: the most tasks done in one pass, or the stages won of a challenge
    int fastest_pass_time = 0;   ///< seconds; 0: none yet
    int maximum_pass_count = 0;  ///< best score
    int chest_stage = 0;         ///< stage chests earned, at most 4
    int chest_stage_count = 0;   ///< passes towards the next one
    int is_ancient_god = 0;      ///< 1 once the god of its book was tapped

    // The snapshot.
    int has_cache = Cache_NO;
    std::shared_ptr<MapDataCache> map_data;
    int cache_time = 0, cache_score = 0, cache_add_time = 0;
    std::shared_ptr<EntityAndMonsterDataCache> entity_data;
    int continuous_cache_count = 0;  ///< exits from this run; each makes going on dearer
    int get_diamond_count = 0;
    std::shared_ptr<MapGridPurificationDataCache> purification_data;
    int add_time_count = 0;  ///< purchases of time

    bool IsUnlocked() const;
    void ClearSnapshot();
    int PassesForStageChest() const;  ///< what `chest_stage_count` has to reach
};

/// The chapters, the player's record of each, and the run through the present one. Its sources are chapter_model.cpp
/// (what follows from the records), chapter_run.cpp (into a chapter, the win and what it changes in the record, and
/// out), chapter_closing.cpp (how the board ends after a win) and chapter_records.cpp (load and save).
class ChapterModel {
public:
    static constexpr int TUTORIAL_OVER_INDEX = -1;
    static constexpr std::array<int, 4> stages{3, 5, 7, 9};  ///< passes for each stage chest; the last repeats
    static constexpr std::string_view Chapter_Table_Nmae = "chapter_info";

    /// The old score, the new one and their difference.
    static constinit Event<void(int, int, int)> Event_ChapterScoreChange;
    /// Seconds that have passed and seconds that are left, in chapters with a limit.
    static constinit Event<void(int, int)> Event_ChapterTimeChange;
    static constinit Event<void()> Event_UnlockAllChapter, Event_ChapterFirstTimeComplete;
    static constinit Event<void()> Event_ChapterFinishTip;  ///< the board has changed and the goal was tested
    static constinit Event<void(ChapterEventType)> Event_ChapterEventNotice;
    static constinit Event<void(ChapterState)> Event_ChapterStateChangeNotice;

    // --- all chapters

    static const std::vector<RowPtr<LevelData>>& ChapterTableDataList();
    static const std::vector<RowPtr<LevelData>>& CurPassChapterList() { return ChapterTableDataList(); }
    static const std::map<int, RowPtr<TipsData>>& TipsTableDataList();
    static OrderedMap<int, LocalChapterInfo>& ChapterDBDataDict();
    /// Both give none for an index that is no chapter. A record lasts until the next login.
    static RowPtr<LevelData> FindLevelData(int index);
    static LocalChapterInfo* FindChapterInfo(int index);

    static int ChapterTotalStartCount();  ///< stars that all chapters have to give
    static int LockedChaterStartIndex();  ///< the chapters below it are open
    static bool IsAllUnlock();
    static int MaximumClearanceCount();  ///< the chapter after it is the one to play next
    static void UnlockAllChapter();      ///< for testing; the server does not hear of it

    // --- the present chapter

    /// Chosen or played; on other maps theirs: 0 home, 900 test, 4000 anniversary, 5000 island.
    static constinit int CurrentChapterIndex;
    static RowPtr<LevelData> CurrentLevelData() { return FindLevelData(CurrentChapterIndex); }
    /// On other maps a record of index 0 that nobody keeps.
    static LocalChapterInfo& CurrentChapterInfo();
    static RowPtr<TipsData> CurChapterTips();
    static bool IsChallengeChaper();  ///< timed, and a stage is left to win
    static bool IsCache();
    static int CurrentChapterNeedAp();   ///< to go on with a run that was left
    static int CurrentChapterStartAp();  ///< what a start costs now, of a new run or of one that was left
    static int CurrentChapterAddTimePrice();
    static int AddTimeValue();
    static int RemainingDiamondAcquisitions();  ///< gems that the present run may still yield

    // --- the run

    static constinit int timeAddCount;  ///< seconds bought
    static ChapterState ChapterStatus();
    static void SetChapterStatus(ChapterState state);
    static int ChapterScore();
    static void SetChapterScore(int score);
    static void AddChapterScore(int value);
    static void ResetChapterScore(int value);  ///< without the event
    static int TotalTimeCount();               ///< seconds that the run may take
    static int TimerCount();                   ///< seconds that have passed in it
    static void SetTimerCount(int seconds);

    /// Asks the server; its reply takes off the mask that the caller has put on.
    static void ChapterSceneInChapterScene(int level);
    static void CheckGameSucceed();
    static bool IsGoalMet();  ///< the success follows in a moment, and nothing else can end the run
    static void ChapterSucceedSendServer(bool isSelectReward);
    static void SendServerChapterAction(int taskID);
    /// The won board blooms; then the callback runs.
    static Task ChapterScenePurificationAllDead(std::function<void()> callback);
    static void ChapterSceneInChapterBilling();
    static void ChapterSceneBackBaseCamp();
    static void ChapterSceneBackChapterSelect();

    // --- what the player takes from the settlement

    static OrderedMap<int, int>& selectRewaredDict();  ///< counts by object
    static std::vector<int> SelectedRewards();         ///< each as often as it counts
    static constinit int buyRewaredDiamondCount;
    static constinit RowPtr<TimedChestData> chestData;

    // --- load and save

    static void LoadDataFromServer(const google::protobuf::RepeatedPtrField<GameProto::Chapter_data>& chapters);
    static void LoadGameDataFromLocalCache();
    static void LoadSqlLitGameData();
    /// Copies the running board into the present record. False when there is no run.
    static bool SetLevelInfoForDB();
    static bool PriorityLoadChapter();  ///< an interrupted chapter comes before the home map
    static void ChapterBeforeTheGameStartsToContinue();
    /// Drops a run and a settlement that the game is in, without saving or reporting them.
    static void ForgetRun();

private:
    static void InChapterCallBack(bool isSucceed);
    static void ChapterChallengeSucceed();
};
