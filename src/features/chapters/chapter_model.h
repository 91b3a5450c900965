#pragma once

#include <memory>

#include "config/row.h"
#include "engine/base/event.h"
#include "protocol/forward.h"

struct LevelData;
struct MapDataCache;
struct EntityAndMonsterDataCache;
struct MapGridPurificationDataCache;

/// How far a run through a chapter has come.
enum class ChapterState : int {
    None,
    ChapterScelet,
    InChapterScene,
    ChallengeCountDown,
    ChapterStart,
    ChapterRun,
    ChapterPause,
    ChapterSuccess,
    ChapterFailed,
    ChapterRearedSelect,
    ChapterEnd,
};

/// A chapter is entered, left for good, or left to be continued.
enum class ChapterEventType : int { InChpater, ExitChapter, CacheChapter };

/// What is kept of a chapter.
struct LocalChapterInfo {
    int index = 0;
    int has_cache = 0;       ///< above 0: the board below is to be continued
    int is_ancient_god = 0;  ///< 1 once the god of its book was tapped
    std::shared_ptr<MapDataCache> map_data;
    std::shared_ptr<EntityAndMonsterDataCache> entity_data;
    std::shared_ptr<MapGridPurificationDataCache> purification_data;
};

namespace google::protobuf {
template <class Element>
class RepeatedPtrField;
}

/// The chapters and the one that is being played.
class ChapterModel {
public:
    static void LoadDataFromServer(const google::protobuf::RepeatedPtrField<GameProto::Chapter_data>& chapters);
    static bool PriorityLoadChapter();  ///< an interrupted chapter comes before the home map
    static void ChapterBeforeTheGameStartsToContinue();

    static ChapterState ChapterStatus();
    static int ChapterTotalStartCount();
    static void AddChapterScore(int value);

    static int TotalTimeCount();  ///< seconds that the present chapter may take
    static int TimerCount();      ///< seconds that have passed in it
    static void SetTimerCount(int seconds);
    /// Seconds that have passed and seconds that are left, in chapters with a limit.
    static constinit Event<void(int, int)> Event_ChapterTimeChange;

    static void SetChapterStatus(ChapterState state);
    static constinit Event<void(ChapterState)> Event_ChapterStateChangeNotice;
    static constinit int
        CurrentChapterIndex;  ///< of the map that is shown: 0 home, 900 test, 4000 anniversary, 5000 island
    static LocalChapterInfo& CurrentChapterInfo();
    static RowPtr<LevelData> CurrentLevelData();
    static bool IsChallengeChaper();
    static bool IsCache();  ///< the present chapter continues a saved board
    static constinit Event<void(ChapterEventType)> Event_ChapterEventNotice;
    static void CheckGameSucceed();
    static int RemainingDiamondAcquisitions();  ///< gems that the present chapter may still yield

    static int ChapterScore() { return 0; }  // STUB
    /// The old score, the new one and their difference.
    static constinit inline Event<void(int, int, int)> Event_ChapterScoreChange;
};
