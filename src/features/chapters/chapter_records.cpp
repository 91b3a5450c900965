// Loads the records of `ChapterModel` from the preferences (or from the database table of earlier versions) and from
// the server, and saves them in the preferences.

#include <algorithm>

#include "config/rows/chapter_rows.h"
#include "core/app/is_in.h"
#include "core/app/login_state.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/debug.h"
#include "engine/base/describe.h"
#include "engine/base/json.h"
#include "engine/base/short_json.h"
#include "engine/device/preferences.h"
#include "features/chapters/chapter_model.h"
#include "features/chapters/settlement/open_settlement.h"
#include "features/chapters/unanswered_start.h"
#include "features/tasks/task_model.h"
#include "map/board/map_index.h"
#include "map/board/map_mgr.h"
#include "map/saves/map_data_cache.h"
#include "net/net_mgr.h"
#include "net/reports/other_device.h"
#include "net/reports/own_board.h"
#include "protocol/messages.h"
#include "storage/entity_and_monster_data_cache.h"
#include "storage/local_cache.h"
#include "storage/result_table.h"
#include "ui/windows/ui_mgr.h"

// `FromJson` and `ToShortJson` work from this list, so a new field must be added here too, or it
// is lost between two logins.
BOOST_DESCRIBE_STRUCT(LocalChapterInfo, (),
                      (index, pass_count, str_count, fastest_pass_time, maximum_pass_count, chest_stage,
                       chest_stage_count, is_ancient_god, has_cache, map_data, cache_goal, cache_time, cache_score,
                       cache_add_time, entity_data, continuous_cache_count, get_diamond_count, purification_data,
                       add_time_count))

namespace {

// The user id keeps the accounts on one device apart. User 42 and chapter 3 give
// "KeyOrdinaryChapter42CacheData31", where the last 1 is fixed text. Saves under a different
// pattern would no longer be found.
std::string KeyOf(int chapter) {
    return Format("KeyOrdinaryChapter{0}CacheData{1}1", PlayerModel::Data().UserID(), chapter);
}

bool IsStored(int chapter) {
    return !Preferences::GetText(KeyOf(chapter)).empty();
}

void Add(LocalChapterInfo info) {
    // If the player has left an outdated run, the chapter begins again for its usual price, instead of the higher one
    // of a continued run. No run can be continued without its board.
    if (info.has_cache == Cache_Have && info.IsOutdated()) info.ClearSnapshot();
    if (info.has_cache != Cache_NO && !info.map_data) info.ClearSnapshot();
    // An interrupted run makes its chapter the current one; otherwise the index keeps the 0 set by
    // `LoadGameDataFromLocalCache`. If several records are in progress, the one added last wins.
    if (info.has_cache == Cache_InProgress) MapIndex::CurrentChapterIndex = info.index;
    ChapterModel::ChapterDBDataDict().emplace(info.index, info);
}

/// Reads the record of a chapter. If it is damaged, deletes it and logs in again to load the server's data.
LocalChapterInfo ReadEntry(int chapter) {
    // A chapter without a save gets a blank record with index 0, and the caller fills in the
    // index.
    if (!IsStored(chapter)) return {};
    try {
        return FromJson<LocalChapterInfo>(Preferences::GetText(KeyOf(chapter)));
    } catch (const std::exception& error) {
        Debug::LogWarningFormat("The record of chapter {0} is damaged: {1}", chapter, error.what());
    }
    // The damaged text must be gone before the connection closes, or the next login would fail on
    // it again. The blank record returned below lets the current loading finish.
    Preferences::Delete(KeyOf(chapter));
    Preferences::Save();
    LoginState::TryChangeStatus(DisconnectStatus::Rollback);
    NetMgr::CloseConnect("关卡数据解析失败");
    return {};
}

/// Returns null if the text is empty or damaged.
template <class Nested>
std::shared_ptr<Nested> ReadNested(const std::string& text) {
    std::shared_ptr<Nested> nested;
    // The pointer is assigned only after the whole text has been parsed, so an error leaves it
    // null instead of pointing to half an object.
    if (!text.empty()) Guarded([&] { nested = std::make_shared<Nested>(FromJson<Nested>(text)); });
    return nested;
}

LocalChapterInfo ReadTableRow(const ResultTable& table, std::size_t row) {
    using Info = LocalChapterInfo;
    // Each column is paired with the field it fills. There is none for `cache_goal`, which
    // therefore stays 0, the mark of a board saved by an earlier version.
    static constexpr std::pair<std::string_view, int Info::*> kNumbers[] = {
        {"index", &Info::index},
        {"pass_count", &Info::pass_count},
        {"str_count", &Info::str_count},
        {"fastest_pass_time", &Info::fastest_pass_time},
        {"maximum_pass_count", &Info::maximum_pass_count},
        {"chest_stage", &Info::chest_stage},
        {"chest_stage_count", &Info::chest_stage_count},
        {"is_ancient_god", &Info::is_ancient_god},
        {"has_cache", &Info::has_cache},
        {"cache_time", &Info::cache_time},
        {"cache_score", &Info::cache_score},
        {"cache_add_time", &Info::cache_add_time},
        {"continuous_cache_count", &Info::continuous_cache_count},
        {"get_diamond_count", &Info::get_diamond_count},
        {"add_time_count", &Info::add_time_count},
    };
    Info info;
    for (const auto& [column, field] : kNumbers) info.*field = static_cast<int>(table.Integer(row, column));
    info.map_data = ReadNested<MapDataCache>(table.Text(row, "map_data"));
    info.entity_data = ReadNested<EntityAndMonsterDataCache>(table.Text(row, "entity_data"));
    // A missing board stays null and makes `Add` drop the run. Missing entity or purification data
    // are replaced by empty objects instead, so they do not cost the player the run.
    if (!info.entity_data) {
        info.entity_data = std::make_shared<EntityAndMonsterDataCache>();
        info.entity_data->chapterIndex = info.index;
    }
    info.purification_data = ReadNested<MapGridPurificationDataCache>(table.Text(row, "purification_data"));
    if (!info.purification_data) info.purification_data = std::make_shared<MapGridPurificationDataCache>();
    return info;
}

// Replaces only what the server stores. The snapshot and `is_ancient_god` stay as they were loaded
// from this device.
void TakeProgress(const GameProto::Chapter_info& progress, LocalChapterInfo& info) {
    // Limits the number before the conversion, because an `int` cannot hold every unsigned value:
    // 4,000,000,000 becomes 1,000,000,000 and not a negative count.
    const auto count = [](std::uint32_t number) { return static_cast<int>(std::min(number, 1'000'000'000u)); };
    info.pass_count = count(progress.finish_count());
    info.str_count = count(progress.star_count());
    info.fastest_pass_time = count(progress.fastest_time());
    info.maximum_pass_count = count(progress.highest_score());
    info.chest_stage = count(progress.box_stage());
    info.chest_stage_count = count(progress.stage_count());
    // Only this device knows how many gems an unfinished run has yielded.
    if (info.has_cache == Cache_NO) info.get_diamond_count = count(progress.get_diamond_count());
}

}  // namespace

// The local records come first because they alone hold the snapshots of unfinished runs. The
// server's numbers are then laid over them and win wherever both exist.
void ChapterModel::LoadDataFromServer(const google::protobuf::RepeatedPtrField<GameProto::Chapter_data>& chapters) {
    Debug::Log("ChapterModel -> 加载本地关卡数据");
    ForgetRun();
    LoadGameDataFromLocalCache();
    // Discard the local progress if the player has continued on another device.
    if (OtherDevice::HasGoneOn()) {
        // An empty message sets the progress to zero. Without this, chapters that the server does
        // not mention would keep the outdated local numbers. An unfinished run keeps its snapshot
        // and its gem count.
        for (auto& [index, info] : ChapterDBDataDict()) TakeProgress({}, info);
    }
    Debug::Log("把服务器数据同步到本地");
    for (const GameProto::Chapter_data& chapter : chapters) {
        // A chapter that comes without `info` keeps the progress it has at this point.
        LocalChapterInfo* info = FindChapterInfo(static_cast<int>(chapter.level()));
        if (!info) {
            Debug::LogWarningFormat("The server names the unknown chapter {0}", chapter.level());
        } else if (chapter.has_info()) {
            TakeProgress(chapter.info(), *info);
        }
    }
}

void ChapterModel::LoadGameDataFromLocalCache() {
    // Must precede the loading of the records, since `Add` may set the index again for an
    // interrupted run.
    CurrentChapterIndex = 0;
    ChapterDBDataDict().clear();
    const auto& rows = ChapterTableDataList();
    // One stored chapter is enough to ignore the database table. This loses nothing after a
    // complete save, because `SaveChapterData` also writes each chapter that has no entry yet.
    if (std::ranges::none_of(rows, [](const auto& row) { return IsStored(row->id); })) return LoadSqlLitGameData();
    for (const auto& row : rows) {
        LocalChapterInfo info = ReadEntry(row->id);
        // Needed before `Add`, which uses the index as the key. Blank records would otherwise all
        // claim index 0.
        info.index = row->id;
        Add(std::move(info));
    }
}

void ChapterModel::LoadSqlLitGameData() {
    // If the cache is closed, the empty table makes the second loop create blank records for all
    // chapters.
    const ResultTable table = LocalCache::IsOpen() ? LocalCache::LoadTable(Chapter_Table_Nmae) : ResultTable();
    for (std::size_t row = 0; row < table.RowCount(); ++row) {
        LocalChapterInfo info = ReadTableRow(table, row);
        // Rows of chapters that the configuration no longer contains are dropped.
        if (FindLevelData(info.index)) Add(std::move(info));
    }
    for (const auto& row : ChapterTableDataList()) {
        // Guarantees a record for each configured chapter, so that later lookups by a valid index
        // find one.
        if (!FindChapterInfo(row->id)) Add({.index = row->id});
    }
}

void ChapterModel::ChapterBeforeTheGameStartsToContinue() {
    UIMgr::ShowUI("ChapterSceneUI");
}

// Passes true, so a run saved this way is marked as in progress and the next login continues it.
static const OwnBoard::Writer board{GameState::LevelModel, [] { CacheWriters::SaveChapterData(true); },
                                    &MapMgr::IsInPlay};

void CacheWriters::SaveBallsOfChapters() {
    if (!LocalCache::IsOpen()) return;
    SaveChapterTrophyball();
    SaveBatterballData();
}

void CacheWriters::SaveChapterData(bool isAllSave) {
    // Leaves the previous save untouched while the map is still loading or saves are held back.
    if (MapMgr::isMapInitializeLoading || OwnBoard::IsHeldBack()) return;
    // Null outside a chapter. The loop below then writes only chapters that have no save yet.
    LocalChapterInfo* current = ChapterModel::FindChapterInfo(MapIndex::CurrentChapterIndex);
    bool hasBoard = false;
    if (current && IsIn(GameState::LevelModel)) {
        hasBoard = ChapterModel::SetLevelInfoForDB();
        // `Cache_Have` would make the player pay energy to continue. A full save turns it into
        // `Cache_InProgress`, which `Add` recognizes at the next login.
        if (isAllSave && current->has_cache == Cache_Have) current->has_cache = Cache_InProgress;
    }
    // Save the current chapter, and those that have no save yet. The other saves can stay: their boards do not change,
    // and the server has their progress.
    for (const auto& [index, info] : ChapterModel::ChapterDBDataDict()) {
        // Compares addresses, which works only because the loop takes the records by reference.
        // With copies, the current chapter would not be recognized and its new board would not be
        // written.
        if (&info == current || !IsStored(index)) Preferences::SetText(KeyOf(index), ToShortJson(info));
    }
    // Reported only after the loop has stored the board. `hasBoard` can be true only if `current`
    // is not null.
    if (hasBoard) UnansweredStart::BoardIsSaved(current->index);
    OpenSettlement::Save();
    SaveBallsOfChapters();
    TaskModel::SaveLevelTaskToPlayerProfile();
    // Comes last, so that it includes the entries written above.
    Preferences::SaveChanges();
}
