/*
 * Tracks which festival chapter the player is in, with an optional saved board, and the tasks and
 * purchases recorded by the server. The local save has to be loaded before the server data,
 * because the server's chapter index then decides whether that save is kept. Chapter rows come
 * from a table of the current month that is filled on first use. Saving takes a snapshot of the
 * running board into the same info that loading restores.
 */
#include "features/festival/major_festivals_chapter_model.h"

#include "config/rows/chapter_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/player_state.h"
#include "core/text/word_for_word.h"
#include "engine/base/json.h"
#include "engine/base/regex.h"
#include "engine/device/preferences.h"
#include "features/chapters/board_snapshot.h"
#include "features/festival/major_festivals_model.h"
#include "map/board/map_index.h"
#include "map/saves/map_data_cache.h"
#include "protocol/messages.h"
#include "storage/entity_and_monster_data_cache.h"
#include "storage/map_object_game_data.h"
#include "storage/player_profile.h"
#include "ui/dialogs/question.h"

using Chapters = MajorFestivalsChapterModel;
using CacheType = MajorFestivalsChapterCacheType;

namespace {

constexpr int kFreshChapter = 10001, kFestivalChapter = 1;

struct Progress {
    MajorFestivalsChapterInfo currentChapterInfo;
    std::map<int, RowPtr<EventLevelData>> levelTableDict;
    std::vector<int> serverRecordTask;
    std::map<int, CommonRewardData> serverRecordShop;
};

Progress& FestivalProgress() {
    static auto& progress = PlayerState<Progress>();
    return progress;
}

/// Returns the row of a chapter, even if `LevelDataDict` still lists the chapters of another month.
RowPtr<EventLevelData> RowOf(int id) {
    const auto found = Chapters::LevelDataDict().find(id);
    return found != Chapters::LevelDataDict().end() ? found->second : TableDataMgr::GetSingleEventLevelData(id);
}

/// Converts saves of earlier versions, in which each number is wrapped in an object.
std::string Repaired(const std::string& text) {
    // Saves without the wrapper skip the pattern and are returned unchanged.
    if (text.find("fakeValue") == std::string::npos) return text;
    // A wrapper with a fakeValue of 42 becomes the plain number 42.
    return TextPattern(R"(\{"VarName":"","fakeValue":(\d+),"fakeValueActive":true\})").Replace(text, "$1");
}

// Returns nothing for text that cannot be read, and also for a save that claims to have a board
// but lacks usable cells or objects. A save without a board is accepted as long as its cache type
// does not claim one.
std::optional<MajorFestivalsChapterInfo> Parse(const std::string& text) {
    try {
        auto info = FromJson<MajorFestivalsChapterInfo>(Repaired(text));
        const bool hasBoard = info.map_data && info.map_data->HasSoundSize() && info.entity_data;
        if (info.cache_type == CacheType::Cache_Have && !hasBoard) return std::nullopt;
        return info;
    } catch (const std::exception&) {
        return std::nullopt;
    }
}

void TellOfReset() {
    Information{.content = InGameLanguage("您的荣耀活动关卡数据解析异常，当前关卡将重置"),
                .button = InGameLanguage("确定")}
        .Show();
}

}  // namespace

MajorFestivalsChapterInfo& Chapters::CurrentChapterInfo() {
    return FestivalProgress().currentChapterInfo;
}

int Chapters::CurrentChapterIndex() {
    return CurrentChapterInfo().chapter_index;
}

void Chapters::SetCurrentChapterIndex(int value) {
    // Replaces the whole info, so the saved board and the cache type are dropped too, even if the
    // index stays the same.
    CurrentChapterInfo() = {.chapter_index = value};
}

const std::map<int, RowPtr<EventLevelData>>& Chapters::LevelDataDict() {
    auto& table = FestivalProgress().levelTableDict;
    // A filled table is kept as it is, even when the month changes. An empty one is built again on
    // the next call.
    if (!table.empty()) return table;
    for (const auto& row : TableDataMgr::GetAllEventLevelDatas()) {
        // The month is in the hundreds and thousands digits of the id: 11205 / 100 = 112, and 112
        // % 100 = 12.
        if (row->type == kFestivalChapter && row->id / 100 % 100 == MajorFestivalsModel::GloryMonth())
            table[row->id] = row;
    }
    return table;
}

int Chapters::MaxChapterLevel() {
    return static_cast<int>(LevelDataDict().size());
}

RowPtr<EventLevelData> Chapters::CurrentLevelData() {
    return RowOf(CurrentChapterIndex());
}

RowPtr<EventLevelData> Chapters::NextLevelData() {
    // Chapters of a month have consecutive ids, so 11205 is followed by 11206. The last chapter
    // has no next row.
    return CurrentChapterLevel() >= MaxChapterLevel() ? nullptr : RowOf(CurrentChapterIndex() + 1);
}

bool Chapters::IsCache() {
    return CurrentChapterInfo().cache_type != CacheType::Cache_NO;
}

bool Chapters::IsOnBoard() {
    // The state alone is not enough, because the board in play may belong to another chapter than
    // the current one.
    return IsIn(GameState::EventTemplate) && MapIndex::CurrentChapterIndex == CurrentChapterIndex();
}

const std::vector<int>& Chapters::ServerRecordTask() {
    return FestivalProgress().serverRecordTask;
}

const std::map<int, CommonRewardData>& Chapters::ServerRecordShop() {
    return FestivalProgress().serverRecordShop;
}

void Chapters::CountPurchase(int shopRow) {
    // The first purchase from a shop row creates its entry. Only the count is touched here.
    ++FestivalProgress().serverRecordShop[shopRow].rewardCount;
}

void Chapters::ClearServerRecordData() {
    FestivalProgress().serverRecordTask.clear();
    FestivalProgress().serverRecordShop.clear();
}

std::string Chapters::StorageKey() {
    // The user id is part of the key, so that accounts on one device do not share a save.
    return Format(PlayerProfile::KeyMajorFestivalsChapterCacheData1CacheData, PlayerModel::Data().UserID());
}

void Chapters::LoadGameDataFromLocaCache() {
    // Set before reading, so that an empty or unreadable save leaves the player at the fresh
    // chapter.
    SetCurrentChapterIndex(kFreshChapter);
    const std::string text = Preferences::GetText(StorageKey());
    if (text.empty()) return;
    const auto stored = Parse(text);
    if (!stored) return TellOfReset();
    CurrentChapterInfo() = *stored;
}

void Chapters::LoadGameDataFromServer(int currentLevelIndex, const std::vector<unsigned>& task,
                                      const std::vector<GameProto::Common_item>& shop) {
    ClearServerRecordData();
    FestivalProgress().serverRecordTask.assign(task.begin(), task.end());
    for (const auto& bought : shop)
        FestivalProgress().serverRecordShop[static_cast<int>(bought.id())] = CommonRewardData(bought);
    // Assigned only on a mismatch, because setting the index drops the board. With 11202 from the
    // server and 11201 stored locally, the local board is discarded. Equal indexes keep it.
    if (currentLevelIndex != CurrentChapterIndex()) SetCurrentChapterIndex(currentLevelIndex);
}

void Chapters::SaveMajorFestivalsChapterInfoForDB() {
    // Clears the earlier board first, so that the early return below leaves just the chapter index
    // and no stale board.
    SetCurrentChapterIndex(CurrentChapterIndex());
    if (!IsIn(GameState::EventTemplate) || !MajorFestivalsModel::IsActivityOpen()) return;
    const BoardSnapshot board = BoardSnapshot::Take(CurrentChapterIndex(), BoardSnapshot::CreatureNumbers::RunningOn);
    MajorFestivalsChapterInfo& info = CurrentChapterInfo();
    // This type obliges the info to carry both cells and objects, otherwise Parse would reject the
    // save when it is loaded.
    info.cache_type = CacheType::Cache_Have;
    info.map_data = board.cells;
    info.entity_data = board.objects;
    info.purification_data = board.purification;
}
