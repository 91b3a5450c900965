/*
 * Defines how the game behaves on a chapter's board, on a test board and in the chapter selection.
 * Each is one constant `MapKind` object that names its game state and its window; `Enter` sets the
 * state and loads the board, and `Leave` ends the visit. A chapter takes its answers from the
 * table row and the record of the current chapter. Its objects' timers are paused once the board
 * is loaded, and then follow the state of the run through the listener.
 */
#include "config/rows/chapter_rows.h"
#include "config/rows/loot_rows.h"
#include "core/app/global_variable.h"
#include "engine/base/listener.h"
#include "features/activities/activity_rewards.h"
#include "features/chapters/chapter_model.h"
#include "features/shop/shop_ui_model.h"
#include "map/board/board_events.h"
#include "map/board/map_index.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/weather/weather_model.h"
#include "protocol/messages.h"

namespace {

class ChapterMap final : public MapKind {
public:
    ChapterMap() : MapKind(GameState::LevelModel, "ChapterSceneUI") {}

    bool IsChapter() const override { return true; }
    void Enter() const override {
        GlobalVariable::SetGameState(GameState::LevelModel);
        const LocalChapterInfo& chapter = ChapterModel::CurrentChapterInfo();
        MapIndex::CurrentChapterIndex = chapter.index;
        // `GoesOn` tells the loader whether the run continues, and the three parts of the snapshot
        // come from the same record.
        MapMgr::LoadMapInitialzeData(chapter.entity_data, chapter.GoesOn(), chapter.map_data, chapter.purification_data,
                                     std::to_string(chapter.index));
    }

    void Leave() const override {
        // The positions of the trophy balls are listed before the clearing, since they can only be
        // recorded while the board exists.
        RunAll({TrophyBallMgr::RecordBallPos, MapMgr::ClearAllMapData});
        BoardEvents::visitEnded();
    }

    std::optional<Point> FirstView() const override { return ViewOf(ChapterModel::CurrentLevelData()); }
    std::optional<WindTableData> Wind() const override { return WindTableData::In(ChapterModel::CurrentLevelData()); }
    // The timers stand still until the run reaches `ChapterRun`, which resumes them in
    // `EventChapterStateChangeNotice`.
    void Loaded() const override { MapMgr::AllEntityTimerPause(); }
    bool GoesOn() const override { return ChapterModel::CurrentChapterInfo().GoesOn(); }
    void ObjectAdded() const override { ChapterModel::CheckGameSucceed(); }
    void Decide(MapObject& creature) const override {
        if (creature.IsTimeToThink()) MapMgr::MonsterAIForChapter(creature);
    }
    bool CreaturesWork() const override { return true; }

    // --- tasks and the shop
    std::vector<int> Tasks() const override {
        const auto level = ChapterModel::CurrentLevelData();
        // A challenge has no tasks while stages remain. After its last stage `IsChallengeChaper`
        // is false, and the task list of the row applies.
        if (!level || ChapterModel::IsChallengeChaper()) return {};
        return {level->taskList.begin(), level->taskList.end()};
    }
    /// Players pay for a star, so nothing is sold to those who have all stars of the chapter.
    bool SellsTasks() const override {
        const auto level = ChapterModel::CurrentLevelData();
        // With three tasks, a player with two stars can still buy and one with three cannot.
        // Without a table row, selling stays allowed.
        return !level || ChapterModel::CurrentChapterInfo().str_count < std::ssize(level->taskList);
    }
    bool IsOver() const override {
        using enum ChapterState;
        const ChapterState run = ChapterModel::ChapterStatus();
        // A goal that is met, or whose objects are on the board, ends the chapter here even before
        // the state of the run changes.
        return ChapterModel::IsGoalMet() || ChapterModel::IsGoalOnBoard() || run == ChapterSuccess ||
               run == ChapterFailed || run == ChapterEnd;
    }
    ShopUIModel::Entries Goods() const override { return ShopUIModel::GetCurrentLevelShop(); }

    /// A chapter gives only a limited number of diamonds.
    int TakeDiamonds(int amount) const override {
        // If 2 diamonds remain and 5 are offered, 2 are granted; a negative remainder gives 0.
        // `amount` must not be negative, because `std::clamp` needs its bounds in order. The grant
        // is booked at once, so each call uses up part of the limit.
        amount = std::clamp(ChapterModel::RemainingDiamondAcquisitions(), 0, amount);
        ChapterModel::CurrentChapterInfo().get_diamond_count += amount;
        return amount;
    }
};
const ChapterMap chapter;

class TestMap final : public MapKind {
public:
    TestMap() : MapKind(GameState::TestChapter, "TestChapterUI") {}

    void Enter() const override {
        GlobalVariable::SetGameState(GameState::TestChapter);
        MapIndex::CurrentChapterIndex = 900;
        // Passes no snapshot, so the test board starts afresh at each visit.
        MapMgr::LoadMapInitialzeData(nullptr, false, nullptr, nullptr, "900");
    }
    bool GoesOn() const override { return false; }
    void Decide(MapObject& creature) const override {
        if (creature.IsTimeToThink()) MapMgr::MonsterAIForChapter(creature);
    }
};
const TestMap test;

/// The window in which the player chooses a chapter. It has no board.
class ChapterSelection final : public MapKind {
public:
    ChapterSelection() : MapKind(GameState::ChooseLevelMode, "ChapterSelectUI") {}
    bool IsLoadedByWindow() const override { return false; }
    void Leave() const override { BoardEvents::visitEnded(); }
};
const ChapterSelection selection;

// Connects both handlers below for the whole life of the program.
const Listener hears{ChapterModel::Event_ChapterStateChangeNotice, &MapMgr::EventChapterStateChangeNotice,
                     &ActivityRewards::Event_ChapterStateChangeNotice};

}  // namespace

void BoardHost::EventChapterStateChangeNotice(ChapterState state) {
    if (state == ChapterState::ChapterRun) MapMgr::AllEntityTimerRecovery();
    if (state == ChapterState::ChapterPause) MapMgr::AllEntityTimerPause();
}

void ActivityRewards::Event_ChapterStateChangeNotice(ChapterState state) {
    if (state == ChapterState::ChapterSuccess)
        CountInPools({.kind = GameProto::ACTIVITY_PRIZE_POOL_CHALLENGE_SUCCESS, .count = 1});
}
