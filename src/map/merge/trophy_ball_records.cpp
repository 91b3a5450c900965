// `TrophyBallRecords`, the part of `TrophyBallMgr` that keeps the records of the balls.

#include <algorithm>

#include "config/rows/creature_row.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "engine/base/debug.h"
#include "map/board/map_index.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/map_mode.h"
#include "storage/map_object_game_data.h"

using Record = TrophyBallRecords::Record;
using Records = TrophyBallRecords::Records;

namespace {
// Ordered by rarity, from 0 to 5. The ids must stay ascending, because RarestBallFor takes the
// highest id as the rarest.
constexpr std::array trophyBallID{72901, 72902, 72903, 72904, 72905, 72906};

// Takes the highest ball id among the contents. Objects of rarity 1 and 4 give 72902 and 72905, so
// the ball becomes 72905. Empty contents give 72901.
template <class Contents, class IdOf>
int RarestBallFor(const Contents& contents, IdOf idOf) {
    int ball = trophyBallID.front();
    for (const auto& each : contents) ball = std::max(ball, TrophyBallRecords::GetTrophyBallID(idOf(each)));
    return ball;
}

// For a map without balls this creates an empty entry in the dictionary, so check with contains
// first if that matters.
Records& RecordsOf(int level) {
    return level == 0 ? TrophyBallRecords::BaseCampTrophyBallList() : TrophyBallRecords::ChapterEmptyBallDic()[level];
}

/// Finds the record of a ball. If several records match, prefers the one with the same offers, amounts and tasks.
Records::iterator FindRecord(Records& records, const MapObjectGameData& ball) {
    // Compares the ball's id and the contents in their order, including the remaining counts, but
    // not the fields that isTheSame adds.
    const auto isEqual = [&](const Record& each) { return TrophyBallRecords::TrophyBallEqual(*each, ball); };
    const auto isTheSame = [&](const Record& each) {
        return isEqual(each) && std::ranges::equal(each->object_list, ball.object_list, [](auto& a, auto& b) {
                   return a->shop_id == b->shop_id && a->remain_amount == b->remain_amount && a->status == b->status &&
                          a->taskID == b->taskID;
               });
    };
    // Searches twice, because two balls can be equal in ids and counts and still hold different
    // offers. The position found here is reported to the server, so the closer match must win even
    // if it comes later in the list.
    const auto same = std::ranges::find_if(records, isTheSame);
    return same != records.end() ? same : std::ranges::find_if(records, isEqual);
}

// The result of TakeOut. The record is null if the ball was not found; the index and the number of
// balls describe the list before the removal.
struct Opened {
    Record record;
    int index = 0, ballsBefore = 0;
};

/// Removes the released contents from the ball's record, and removes the record once it is empty.
Opened TakeOut(Records& records, const MapObjectGameData& ball, const std::vector<int>& released,
               std::string_view logLine) {
    const auto found = FindRecord(records, ball);
    if (found == records.end()) {
        Debug::LogErrorFormat("点击了一个不在记录中的战利品球: {0}", ball.id);
        return {};
    }
    // Captured before anything is erased, because the erasing below changes the size and
    // invalidates the iterator. The copied pointer also keeps the record alive after it has left
    // the list.
    const Opened opened{*found, static_cast<int>(found - records.begin()), static_cast<int>(records.size())};
    TrophyBallRecords::Log(Format(logLine, opened.index, ball.object_list.size(), released.size()));
    auto& contents = opened.record->object_list;
    // Relies on descending indices. From A, B, C, D, E the indices 3, 1 remove D and B. In the
    // order 1, 3 the second step would remove E, because the rest has moved up.
    for (const int place : released) {
        // Indices outside the contents are skipped, so they remove nothing.
        if (place >= 0 && place < std::ssize(contents)) contents.erase(contents.begin() + place);
    }
    if (contents.empty()) records.erase(found);
    return opened;
}

bool Accepts(int id) {
    if (TrophyBallRecords::IsMapObjectValid(id)) return true;
    Debug::LogErrorFormat("试图向战利品球添加非生物浮空物体：{0}", id);
    return false;
}
}  // namespace

Records& TrophyBallRecords::BaseCampTrophyBallList() {
    // Allocated once and not deleted, so the list remains usable while static objects are
    // destroyed at exit.
    static auto* balls = new Records;
    return *balls;
}
std::map<int, Records>& TrophyBallRecords::ChapterEmptyBallDic() {
    static auto* balls = new std::map<int, Records>;
    return *balls;
}
int TrophyBallRecords::AnniversaryBallCount() {
    // Looks the map up without creating an entry, so a missing anniversary map counts as 0 balls.
    const auto found = ChapterEmptyBallDic().find(kAnniversaryMap);
    return found == ChapterEmptyBallDic().end() ? 0 : static_cast<int>(found->second.size());
}

void TrophyBallRecords::Log(std::string_view message) {
    Debug::Log("", "TrophyBallMgr", message);
}

// --- ids and checks

int TrophyBallRecords::GetTrophyBallByRarity(int rarity) {
    // Rarities outside the table are clamped: -1 gives 72901 and 9 gives 72906.
    return trophyBallID[static_cast<std::size_t>(std::clamp<int>(rarity, 0, trophyBallID.size() - 1))];
}
int TrophyBallRecords::GetTrophyBallID(int id) {
    const auto row = TableDataMgr::GetSingleMapObjectData(id);
    // An object without a row in the table is treated as rarity 1, which gives 72902.
    return GetTrophyBallByRarity(row ? row->rarity : 1);
}
int TrophyBallRecords::GetTrophyBallID(const std::vector<int>& idList) {
    return RarestBallFor(idList, std::identity());
}
int TrophyBallRecords::GetTrophyBallID(const MapObjectGameData& ball) {
    return RarestBallFor(ball.object_list, [](const Record& each) { return each->id; });
}
int TrophyBallRecords::GetTrophyBallID(const GameProto::Map_object_data& ball) {
    return RarestBallFor(ball.include_objects(), [](const auto& each) { return static_cast<int>(each.id()); });
}
bool TrophyBallRecords::IsTrophyBall(int id) {
    return std::ranges::count(trophyBallID, id) > 0;
}

bool TrophyBallRecords::IsMapObjectValid(int id) {
    const auto row = TableDataMgr::GetSingleMapObjectData(id);
    // An id without a row is rejected. Objects that are detached from the grid are accepted only
    // if they are creatures.
    return row && (!row->detachGrid || IsCreature(*row));
}
bool TrophyBallRecords::IsMapObjectValid(const MapObject& object) {
    return !object.IsFloatingObject() || object.IsMonster();
}
bool TrophyBallRecords::FilterMapObject(std::vector<int>& idList) {
    // Runs backwards, so that erasing an id does not shift those still to be checked. The
    // remaining ids keep their order, and the caller's own list is changed.
    for (auto i = std::ssize(idList) - 1; i >= 0; --i) {
        if (!Accepts(idList[static_cast<std::size_t>(i)])) idList.erase(idList.begin() + i);
    }
    return !idList.empty();
}

bool TrophyBallRecords::TrophyBallEqual(const MapObjectGameData& a, const MapObjectGameData& b) {
    // The order of the contents matters: the same objects in another order make a different ball.
    return a.id == b.id && std::ranges::equal(a.object_list, b.object_list, [](const Record& x, const Record& y) {
               return IsTrophyBallIncludedObjectEqual(*x, *y);
           });
}
bool TrophyBallRecords::IsTrophyBallIncludedObjectEqual(const MapObjectGameData& a, const MapObjectGameData& b) {
    return a.id == b.id && a.left_collect_count == b.left_collect_count && a.left_tap_count == b.left_tap_count &&
           a.left_spawn_count == b.left_spawn_count;
}
bool TrophyBallRecords::ShouldInit(const MapObjectGameData& data) {
    const bool isNew = data.signState == 0;
    // For kinds that have a state, a nonzero signState alone rules out a new setup. For other
    // kinds the saved values below decide.
    if (!isNew && ObjectKind::Of(data.id).HasState()) return false;
    // A counter is in use if it has a maximum and is not negative. So 0 left of 5 is saved state
    // and must not be refilled, while -1 left, or a maximum of 0, means there is nothing to
    // restore.
    const auto counts = [](int left, int most) { return left >= 0 && most > 0; };
    return data.current_HP <= 0 && !counts(data.left_collect_count, data.current_max_collect_mount) &&
           !counts(data.left_spawn_count, data.spawn_max_mount) && !counts(data.left_tap_count, data.tap_max_mount) &&
           data.remain_amount <= 0 && data.shop_id < 1;
}

// --- new records

Record TrophyBallRecords::GetNewTrophyBallData(const std::vector<int>& idList) {
    // Does not check the ids, so callers must filter them first. The contents keep the order of
    // the list.
    const auto ball = std::make_shared<MapObjectGameData>(GetTrophyBallID(idList));
    for (const int id : idList) ball->object_list.push_back(DataConvert::ConvetTrophyBallDataById(id));
    return ball;
}
Record TrophyBallRecords::GetNewTrophyBallData(int id) {
    return GetNewTrophyBallData(std::vector{id});
}

Record TrophyBallRecords::AddTrophyBallDataToBasecamp(std::vector<int>& idList) {
    // The caller gets the same record that the list holds, so later changes to it also apply to
    // the stored ball. The result is null if no id is left.
    return FilterMapObject(idList) ? BaseCampTrophyBallList().emplace_back(GetNewTrophyBallData(idList)) : nullptr;
}
void TrophyBallRecords::AddTrophyBallDataToBasecamp(int id) {
    if (Accepts(id)) BaseCampTrophyBallList().push_back(GetNewTrophyBallData(id));
}
void TrophyBallRecords::AddTrophyBallDataToChapter(std::vector<int>& idList, int level) {
    if (FilterMapObject(idList)) AddTrophyBallEntityToChapter(GetNewTrophyBallData(idList), level);
}
void TrophyBallRecords::AddTrophyBallDataToChapter(int id, int level) {
    if (Accepts(id)) AddTrophyBallEntityToChapter(GetNewTrophyBallData(id), level);
}
void TrophyBallRecords::AddTrophyBallEntityToChapter(const Record& data, int level) {
    if (!data) return;
    // The home map has its own list. An entry 0 in the dictionary would be ignored by RecordsOf.
    if (level == 0) return Debug::LogError("试图向关卡中添加战利品球，但是传递的关卡参数却是大本营");
    ChapterEmptyBallDic()[level].push_back(data);
}

GameProto::Map_object_data TrophyBallRecords::GetMapObjectData(int id) {
    GameProto::Map_object_data data;
    data.set_id(static_cast<std::uint32_t>(id));
    return data;
}
GameProto::Map_object_data TrophyBallRecords::GetMapObjectServerFloatingData(const std::vector<int>& rewardList) {
    GameProto::Map_object_data ball = GetMapObjectData(GetTrophyBallID(rewardList));
    // The contents carry only their ids, without counts or other state, and are not filtered here.
    for (const int id : rewardList) *ball.add_include_objects() = GetMapObjectData(id);
    return ball;
}

// --- opening

bool TrophyBallRecords::CheckDataValid(const MapObjectGameData& ball, int level) {
    // Tests for the map before calling RecordsOf, so that a mere check does not add an empty
    // entry.
    if (level == 0 || ChapterEmptyBallDic().contains(level)) {
        Records& records = RecordsOf(level);
        if (FindRecord(records, ball) != records.end()) return true;
    }
    Debug::LogErrorFormat("无合法战利品球*{0}", ball.id);
    return false;
}

Record TrophyBallRecords::UpdateTrophyBallData(const MapObjectGameData& ball, const std::vector<int>& released,
                                               const GameProto::Update_object_event& placed) {
    const bool isAtHome = IsIn(GameState::MainSceneMode);
    // Changes the local record first. The report below uses the old index and size that TakeOut
    // captured, together with the contents that are left.
    const Opened opened = TakeOut(RecordsOf(isAtHome ? 0 : MapIndex::CurrentChapterIndex), ball, released,
                                  isAtHome ? "大本营中打开战利品球:{0}，包含物体:{1}， 实际放出:{2}"
                                           : "周年庆中打开战利品球:{0}，包含物体:{1}， 实际放出:{2}");
    // The ball was not found, so nothing was changed and nothing is reported.
    if (!opened.record) return nullptr;

    GameProto::Update_floating_event report;
    // Both values refer to the list before the ball was opened. Opening the third of 4 balls sends
    // size 4 and index 2, even if the record is already gone.
    report.set_total_floating_size(static_cast<std::uint32_t>(opened.ballsBefore));
    report.set_index(static_cast<std::uint32_t>(opened.index));
    *report.mutable_update_object() = placed;
    // An empty ball has already been removed from the local list, so it is reported as deleted,
    // without the indices of its contents.
    if (opened.record->object_list.empty()) {
        report.set_type(GameProto::UPDATE_FLOATING_TYPE_DELETE);
    } else {
        report.set_type(GameProto::UPDATE_FLOATING_TYPE_UPDATE);
        for (const int place : released) report.add_remove_included_objects(static_cast<std::uint32_t>(place));
    }
    // Every map other than home is reported as the anniversary map, so balls of chapters must go
    // through UpdateTrophyBallDataInChapter.
    if (isAtHome) {
        NetMgr::CacheSend(CmdProto::GameSerUpdateFloating, report, MapMode::Normol);
    } else {
        NetMgr::CacheSend(CmdProto::AnniversaryCmdUpdateFloating, report, MapMode::Anniversary);
    }
    // Still valid if the ball is now empty, but then no longer part of the list.
    return opened.record;
}

Record TrophyBallRecords::UpdateTrophyBallDataInChapter(const MapObjectGameData& ball,
                                                        const std::vector<int>& released) {
    // Sends no report, because the balls of chapters are kept only in the local database. The
    // result is null if the ball has no record.
    return TakeOut(RecordsOf(MapIndex::CurrentChapterIndex), ball, released,
                   "关卡中打开战利品球:{0}，包含物体:{1}， 实际放出:{2}")
        .record;
}
