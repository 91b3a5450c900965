/*
 * Answers questions about chapters by joining the rows of the level table with the player's
 * records. Both are found by the chapter's index, which starts at 1, and the functions for the
 * current chapter build on these lookups. What is unlocked is not stored but worked out from the
 * pass counts each time. The score and the clock of the run are kept apart from the records, and
 * their setters raise events for listeners.
 */
#include "features/chapters/chapter_model.h"

#include <algorithm>

#include "config/rows/chapter_rows.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/player/player_model.h"
#include "core/player/player_state.h"
#include "engine/base/listener.h"
#include "features/chapters/unanswered_start.h"
#include "features/tasks/task_model.h"

// Arguments: the old score, the new score and the difference.
constinit Event<void(int, int, int)> ChapterModel::Event_ChapterScoreChange;
// Arguments: the change in seconds and the seconds left.
constinit Event<void(int, int)> ChapterModel::Event_ChapterTimeChange;
constinit Event<void()> ChapterModel::Event_UnlockAllChapter;
constinit int ChapterModel::timeAddCount = 0;
constinit int ChapterModel::buyRewaredDiamondCount = 0;
constinit RowPtr<TimedChestData> ChapterModel::chestData;

namespace {

// Also the number of stars a challenge can give, one for each stage.
constexpr int kChallengeStages = 3;
/// Challenge chapters need not be passed to unlock later ones. This chapter would be an exception, but at present the
/// table does not make it a challenge.
constexpr int kRequiredChallenge = 4;
/// Ids in the table of constants.
constexpr int initAddTimeNeedDiamond = ConstValues::FirstBuyChallengeTimeDiamond,
              maxAddTimeNeedDiamond = ConstValues::SingleBuyChallengeTimeLimitDiamond,
              addTimeValue = ConstValues::SingleBuyChallengeTimeAddSeconds;

constinit int chapterScore = 0, timerCount = 0;

/// Returns the first required chapter that the player has not passed yet, or 0.
int FirstUnpassed() {
    // Goes through the records in their order. Records without a table row are skipped, and so are
    // unpassed challenges, which therefore never hold the player back.
    for (const auto& [index, info] : ChapterModel::ChapterDBDataDict()) {
        const auto row = ChapterModel::FindLevelData(index);
        if (info.pass_count == 0 && row && (!row->challengeLevel || index == kRequiredChallenge)) return index;
    }
    return 0;
}

int ChapterCount() {
    return static_cast<int>(ChapterModel::ChapterTableDataList().size());
}

}  // namespace

// --- a record

bool LocalChapterInfo::IsUnlocked() const {
    return index < ChapterModel::LockedChaterStartIndex();
}

bool LocalChapterInfo::IsOutdated() const {
    const auto level = ChapterModel::FindLevelData(index);
    // The snapshot was made for another goal than the one now in the table. Without a row it does
    // not count as outdated.
    return level && cache_goal != level->finishCondition;
}

// Resets what belongs to the interrupted run, including the bought time, so the next purchase
// costs the first price again. Results such as `pass_count` and `str_count` stay.
void LocalChapterInfo::ClearSnapshot() {
    has_cache = Cache_NO;
    map_data = nullptr;
    entity_data = nullptr;
    purification_data = nullptr;
    cache_goal = cache_time = cache_score = cache_add_time = 0;
    continuous_cache_count = get_diamond_count = add_time_count = 0;
}

// A stage beyond the end keeps using the last entry, and a negative one uses the first.
int LocalChapterInfo::PassesForStageChest() const {
    constexpr int kLast = static_cast<int>(ChapterModel::stages.size()) - 1;
    return ChapterModel::stages[static_cast<std::size_t>(std::clamp(chest_stage, 0, kLast))];
}

// --- all chapters

const std::vector<RowPtr<LevelData>>& ChapterModel::ChapterTableDataList() {
    static auto* chapterTabelDataList = new std::vector<RowPtr<LevelData>>;
    // Filled on the first call that finds rows. If the table is still empty, the list stays empty
    // and a later call tries again.
    if (chapterTabelDataList->empty()) {
        const auto& rows = TableDataMgr::GetAllLevelDatas();
        if (!rows.empty())
            // skip the first row, which is the home map
            chapterTabelDataList->assign(std::next(rows.begin()), rows.end());
    }
    return *chapterTabelDataList;
}

const std::map<int, RowPtr<TipsData>>& ChapterModel::TipsTableDataList() {
    static auto* tipsTableDataDict = new std::map<int, RowPtr<TipsData>>;
    if (tipsTableDataDict->empty()) {
        for (const auto& row : TableDataMgr::GetAllTipsDatas()) tipsTableDataDict->emplace(row->id, row);
    }
    return *tipsTableDataDict;
}

OrderedMap<int, LocalChapterInfo>& ChapterModel::ChapterDBDataDict() {
    static auto& chapterDBDataDict = PlayerState<OrderedMap<int, LocalChapterInfo>>();
    return chapterDBDataDict;
}

RowPtr<LevelData> ChapterModel::FindLevelData(int index) {
    if (index < 1 || index > ChapterCount()) return nullptr;
    // Chapter 1 is at position 0, because the list leaves out the home map.
    return ChapterTableDataList()[static_cast<std::size_t>(index - 1)];
}

LocalChapterInfo* ChapterModel::FindChapterInfo(int index) {
    const auto found = ChapterDBDataDict().find(index);
    return found == ChapterDBDataDict().end() ? nullptr : &found->second;
}

int ChapterModel::ChapterTotalStartCount() {
    int stars = 0;
    // A challenge counts 3 stars and another chapter one for each task: a challenge and a chapter
    // with 4 tasks add 7.
    for (const auto& row : TableDataMgr::GetAllLevelDatas())
        stars += row->challengeLevel ? kChallengeStages : static_cast<int>(row->taskList.size());
    return stars;
}

static const Listener starsInAll{TaskModel::Event_StarsOfChapters, &ChapterModel::ChapterTotalStartCount};

// Returns the first locked index. Without records it is -1, so no chapter is unlocked; if nothing
// required is unpassed, it is one past the last chapter. Otherwise the nearest earlier chapter
// with an unlock list decides. If 6 is the first unpassed, 5 opens nothing and 4 opens 5 and 7,
// the result is 8.
int ChapterModel::LockedChaterStartIndex() {
    if (ChapterDBDataDict().empty()) return -1;
    const int unpassed = FirstUnpassed();
    if (unpassed == 0) return ChapterCount() + 1;
    for (int index = unpassed - 1; index >= 1; --index) {
        // Needs no null check: `unpassed` has a row, so every index from 1 up to it has one too.
        const auto& opened = FindLevelData(index)->unlockLevelList;
        if (!opened.empty()) return *std::max_element(opened.begin(), opened.end()) + 1;
    }
    return unpassed + 1;
}

bool ChapterModel::IsAllUnlock() {
    return LockedChaterStartIndex() == ChapterCount() + 1;
}

int ChapterModel::MaximumClearanceCount() {
    const int unpassed = FirstUnpassed();
    return (unpassed != 0 ? unpassed : static_cast<int>(ChapterDBDataDict().size())) - 1;
}

// Overwrites the results of every record, including stars already won. The pass count of 1 is what
// makes `FirstUnpassed` return 0 and so unlocks everything.
void ChapterModel::UnlockAllChapter() {
    for (auto& [index, info] : ChapterDBDataDict()) {
        info.pass_count = 1;
        info.str_count = 0;
        info.fastest_pass_time = 100;
        info.maximum_pass_count = 3000;
    }
    Event_UnlockAllChapter();
}

// --- the current chapter

LocalChapterInfo& ChapterModel::CurrentChapterInfo() {
    // Maps without a record share this spare one, so callers get a valid reference. What they
    // write to it stays there for the next such map.
    static auto* ofOtherMaps = new LocalChapterInfo;
    LocalChapterInfo* info = FindChapterInfo(CurrentChapterIndex);
    return info ? *info : *ofOtherMaps;
}

RowPtr<TipsData> ChapterModel::CurChapterTips() {
    const auto found = TipsTableDataList().find(CurrentChapterIndex);
    return found == TipsTableDataList().end() ? nullptr : found->second;
}

// Turns false once all three stages are won, even though the row still describes a challenge.
bool ChapterModel::IsChallengeChaper() {
    const auto row = CurrentLevelData();
    return row && row->challengeLevel && CurrentChapterInfo().str_count < kChallengeStages;
}

bool ChapterModel::IsCache() {
    const LocalChapterInfo* info = FindChapterInfo(CurrentChapterIndex);
    return info && info->has_cache > Cache_NO;
}

bool ChapterModel::PriorityLoadChapter() {
    return IsCache() && CurrentChapterInfo().has_cache == Cache_InProgress;
}

int ChapterModel::CurrentChapterNeedAp() {
    const auto row = CurrentLevelData();
    if (!row || UnansweredStart::IsPaid(CurrentChapterIndex)) return 0;
    // Each `continuous_cache_count` adds 1 up to the limit: a need of 5 with a count of 3 gives 8,
    // or 7 if the limit is 7. A start that is already paid for costs nothing.
    return std::min(row->needAP + CurrentChapterInfo().continuous_cache_count, ConstValueMgr::ChapterMaxAp());
}

int ChapterModel::CurrentChapterStartAp() {
    const auto row = CurrentLevelData();
    const bool isNew = row && CurrentChapterInfo().has_cache != Cache_Have;
    // Without a snapshot marked `Cache_Have`, the plain price from the table applies, with neither
    // surcharge nor limit.
    return isNew && !UnansweredStart::IsPaid(CurrentChapterIndex) ? row->needAP : CurrentChapterNeedAp();
}

// The price rises with each purchase up to the limit: with a first price of 10 and a limit of 25,
// it is 10, 20, 25 and then stays at 25.
int ChapterModel::CurrentChapterAddTimePrice() {
    const int purchase = CurrentChapterInfo().add_time_count + 1;
    return std::min(ConstValueMgr::ValueOf(initAddTimeNeedDiamond) * purchase,
                    ConstValueMgr::ValueOf(maxAddTimeNeedDiamond));
}

int ChapterModel::AddTimeValue() {
    return ConstValueMgr::ValueOf(addTimeValue);
}

int ChapterModel::RemainingDiamondAcquisitions() {
    const auto row = CurrentLevelData();
    // May fall below 0 if the record exceeds the cap; `TakeDiamonds` treats that as 0.
    return row ? row->diamondCap - CurrentChapterInfo().get_diamond_count : 0;
}

// --- score and clock

int ChapterModel::ChapterScore() {
    return chapterScore;
}

void ChapterModel::SetChapterScore(int score) {
    // Stored before the event is raised, so listeners that ask for the score get the new one.
    const int old = std::exchange(chapterScore, score);
    Event_ChapterScoreChange(old, score, score - old);
}

void ChapterModel::AddChapterScore(int value) {
    SetChapterScore(chapterScore + value);
}
static const Listener score{PlayerModel::Event_ChapterScoreEarned, &ChapterModel::AddChapterScore};

// Sets the score without raising the event, unlike `SetChapterScore`.
void ChapterModel::ResetChapterScore(int value) {
    chapterScore = value;
}

int ChapterModel::TotalTimeCount() {
    const auto row = CurrentLevelData();
    if (!row) return timeAddCount;
    // The stars won so far select the stage. With one star, a `challengeLevel2` of 90 and 30 added
    // seconds, the total is 120.
    const int stage = CurrentChapterInfo().str_count;
    return timeAddCount + (stage == 0   ? row->challengeLevel1
                           : stage == 1 ? row->challengeLevel2
                                        : row->challengeLevel3);
}

int ChapterModel::TimerCount() {
    return timerCount;
}

void ChapterModel::SetTimerCount(int seconds) {
    const int old = std::exchange(timerCount, seconds);
    // Going from 10 to 11 seconds of 60 sends 1 and 49. Other chapters count silently.
    if (IsChallengeChaper()) Event_ChapterTimeChange(seconds - old, TotalTimeCount() - seconds);
}

// --- the settlement

OrderedMap<int, int>& ChapterModel::selectRewaredDict() {
    static auto* counts = new OrderedMap<int, int>;
    return *counts;
}

std::vector<int> ChapterModel::SelectedRewards() {
    std::vector<int> ids;
    // Repeats each id by its count: 2 of id 7 and 1 of id 9 give 7, 7, 9. A count must not be
    // negative, because the cast would turn it into a huge number.
    for (const auto& [id, count] : selectRewaredDict()) ids.insert(ids.end(), static_cast<std::size_t>(count), id);
    return ids;
}
