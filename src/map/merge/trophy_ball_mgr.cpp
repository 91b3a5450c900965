/*
 * Puts trophy balls on the board and stores their records in the list of the map they belong to.
 * Ball creation ends in PutOnBoard, which appends the object to allTrophyBallList; the record goes
 * to the home list, to a chapter's list or, on the island, to neither. Rewards for the home map
 * are inserted by their BookingOrder number instead of at the end. Board list and record list must
 * keep the same order, because saved positions are found by index. When a map loads,
 * InitTrophyBalls empties the board list before the balls are shown.
 */
#include "map/merge/trophy_ball_mgr.h"

#include <cstdlib>

#include "config/rows/map_rows.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "engine/scene/register.h"
#include "map/board/map_index.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "net/bookings/booking_order.h"
#include "net/requests/reload_after_reconnect.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "storage/map_object_game_data.h"
#include "ui/effects/vfx_mgr.h"

template class RegisterClass<TrophyBallMgr>;

namespace {
constexpr int kIslandBall = 97901;
constexpr std::uint32_t kMostInIslandBall = 999;  // limit for each kind of object in a ball

/// Returns a random position close to `place`.
Vec3 NextTo(Vec3 place) {
    constexpr float kScatter = 0.1f;
    return place + Vec3(RandomInDisc() * kScatter);
}

// The object is created from record.id, so the record must already have its final ball id. The new
// ball goes to the end of the board list, so callers must add balls in the order of their records.
MapObject& PutOnBoard(Vec3 place, const MapObjectGameData& record) {
    MapObject& ball = MapMgr::AddMapObjectOnPosition(place, record.id);
    ball.TrophyBallInit(record);
    VFXMgr::PlayTrophyBall(ball.Object());
    TrophyBallMgr::allTrophyBallList().push_back(&ball);
    return ball;
}

void PutAllOnBoard(const TrophyBallMgr::Records& records, int level) {
    const auto count = static_cast<int>(records.size());
    for (int i = 0; i < count; ++i) {
        MapObjectGameData& record = *records[static_cast<std::size_t>(i)];
        // Derives the id again from the contents and writes it into the shared record. A ball
        // without contents gets the lowest id.
        record.id = TrophyBallMgr::GetTrophyBallID(record);
        bool isCached = false;
        const Vec3 cached = TrophyBallMgr::GetCachePos(level, i, isCached);
        // At home, each ball is on the board before the next place is chosen, so MiddleOfView can
        // avoid the earlier ones. In a chapter the count sets the spread: 8 balls need 3 rings,
        // which scales the random offset by 3.9.
        PutOnBoard(isCached ? cached : TrophyBallMgr::GetRandomInitPos(count, level != 0), record);
    }
}

MapObject* ShowIfAtHome(const TrophyBallMgr::Record& ball, Vec3 place) {
    return ball && MapMgr::IsHomeInPlay() ? &PutOnBoard(NextTo(place), *ball) : nullptr;
}

/// A ball that was added since the last load, and its place in the `BookingOrder`.
struct NewBall {
    // Weak, so that this list does not keep the record of an opened ball alive.
    std::weak_ptr<MapObjectGameData> record;
    BookingOrder::Place place;
};
constinit std::vector<NewBall> newBalls;

void AddLast(const TrophyBallMgr::Record& record, BookingOrder::Place place) {
    // Entries whose record is gone are dropped here, before each addition, which keeps the list
    // from growing with opened balls.
    std::erase_if(newBalls, [](const NewBall& each) { return each.record.expired(); });
    newBalls.push_back({record, std::move(place)});
    TrophyBallMgr::BaseCampTrophyBallList().push_back(record);
}

void AddOwn(const TrophyBallMgr::Record& record) {
    AddLast(record, BookingOrder::OfNextReport());
}

/// Asks the server for the order of the balls, and sorts them. Balls cannot be opened until the answer arrives.
void AskForOrder() {
    // The callback shares ownership of the Open object, which therefore lives until the last copy
    // of the callback is destroyed.
    const auto sort = [open = std::make_shared<BookingQueue::Open>()](const Answer<GameProto::Login_data>& answer) {
        // False if no answer came, and also if the server has a ball that the client lacks. Both
        // cases need a reload, since the index of a ball would be unreliable.
        const bool isSorted =
            answer && TrophyBallMgr::SortBaseCampLikeServer(answer->game_data().camp_data().floating());
        if (!isSorted) ReloadNow("nobody knows which ball came first");
    };
    Ask<GameProto::Login_data>(CmdProto::GetGameInfo, sort);
}

/// Inserts a reward's ball at the same position as in the server's list. Returns the number of balls behind it.
std::ptrdiff_t AddReward(const TrophyBallMgr::Record& record) {
    const BookingOrder::Number reward = BookingOrder::OfReward();
    // A ball counts as younger only if it has an entry in newBalls with a higher number. Balls
    // without an entry, such as those from the last load, count as older.
    const auto isYounger = [reward](const TrophyBallMgr::Record& other) {
        return std::ranges::any_of(
            newBalls, [&](const NewBall& each) { return *each.place > reward && each.record.lock() == other; });
    };
    TrophyBallMgr::Records& balls = TrophyBallMgr::BaseCampTrophyBallList();
    std::ptrdiff_t younger = 0;
    if (reward != 0) {  // 0 means that no message from the server caused this reward, so its ball comes last
        // Counts from the back and stops at the first ball that is not younger. With the numbers
        // 5, 7, 8 and a reward 6, the result is 2.
        younger = std::distance(balls.rbegin(), std::find_if_not(balls.rbegin(), balls.rend(), isYounger));
    }
    // With no younger ball the reward goes to the end and the order is not in question, so the
    // server is asked only if the reward has to pass other balls.
    if (younger > 0 && !BookingOrder::IsExact()) AskForOrder();
    AddLast(record, std::make_shared<BookingOrder::Number>(reward == 0 ? BookingOrder::Next() : reward));
    // Moves the ball from the end to before the younger ones: a, b, c, new with two younger balls
    // becomes a, new, b, c. With 0 nothing moves. The position is kept as a count because adding
    // the record can invalidate iterators.
    std::rotate(balls.end() - 1 - younger, balls.end() - 1, balls.end());
    return younger;
}

/// Stores the record of a ball, except on maps whose balls are not saved.
void KeepRecord(const TrophyBallMgr::Record& record) {
    switch (GlobalVariable::GetGameState()) {
        case GameState::MainSceneMode:
            return AddOwn(record);
        case GameState::LevelModel:
        case GameState::EventTemplate:
        case GameState::TestChapter:
        case GameState::AnniversaryScene:
            return TrophyBallMgr::AddTrophyBallEntityToChapter(record, MapIndex::CurrentChapterIndex);
        default:
            return;
    }
}
}  // namespace

void TrophyBallMgr::Created() {
    // Without this, the list would keep pointers to removed objects, and the code that reads the
    // balls' positions would follow them.
    MapMgr::Event_MapObjectRemove.Add(this, [](MapObject& object) { RemoveTrophyBall(object); });
}

std::vector<MapObject*>& TrophyBallMgr::allTrophyBallList() {
    static auto* balls = new std::vector<MapObject*>;
    return *balls;
}

void TrophyBallMgr::RemoveTrophyBall(MapObject& ball) {
    // Does nothing if the object is not in the list, so the event can pass objects of other kinds.
    std::erase(allTrophyBallList(), &ball);
}

// --- new balls

MapObject* TrophyBallMgr::AddTrophyBallEntity(Vec3 pos, const Record& data) {
    if (!data) return nullptr;
    // The ball is shown on every kind of map, even where KeepRecord then stores nothing.
    MapObject& ball = PutOnBoard(NextTo(pos), *data);
    KeepRecord(data);
    return &ball;
}

MapObject* TrophyBallMgr::AddTrophyBall(Vec3 pos, std::vector<int>& idList) {
    return FilterMapObject(idList) ? AddTrophyBallEntity(pos, GetNewTrophyBallData(idList)) : nullptr;
}
MapObject* TrophyBallMgr::AddTrophyBall(Point point, std::vector<int>& idList) {
    return AddTrophyBall(MapMgr::GetWorldPosByPoint(point), idList);
}
MapObject* TrophyBallMgr::AddTrophyBall(Vec3 pos, int id) {
    std::vector<int> ids{id};
    return AddTrophyBall(pos, ids);
}
MapObject* TrophyBallMgr::AddTrophyBall(Point point, int id) {
    return AddTrophyBall(MapMgr::GetWorldPosByPoint(point), id);
}

MapObject* TrophyBallMgr::AddTrophyBall(Vec3 pos, MapObject& object) {
    if (!IsMapObjectValid(object)) {
        Debug::LogErrorFormat("试图向战利品球添加非生物浮空物体：{0}", object.Id());
        return nullptr;
    }
    // The ball's id follows from the rarity of the object inside, and the ball remembers the cell
    // where the object stood.
    const auto record = std::make_shared<MapObjectGameData>(GetTrophyBallID(object.Id()));
    const Point cell = object.InstantPos();
    record->x = cell.x;
    record->y = cell.y;
    const Record content = DataConvert::ToMapObjectGameData(object);
    if (!content->sleeper_List.empty()) {  // creatures leave a house that is removed from the board
        content->sleeper_List.clear();
        content->sleep_TimeStamp = -1;
    }
    record->object_list = {content};
    return AddTrophyBallEntity(pos, record);
}

// --- new balls on the home map

MapObject* TrophyBallMgr::SendHome(const Record& ball, Vec3 place) {
    // The record is inserted whichever map is open, and before the ball is shown. If the home map
    // is not in play, the record alone remains and the ball appears at the next load.
    const std::ptrdiff_t younger = ball ? AddReward(ball) : 0;
    MapObject* shown = ShowIfAtHome(ball, place);
    // Keep the balls in the order of their records, because the saved positions are found by index.
    std::vector<MapObject*>& balls = allTrophyBallList();
    // The rotation needs the new ball and all younger ones in the board list. With 2 younger balls
    // it needs at least 3 entries; with fewer it would start before the beginning of the list.
    if (shown && younger < std::ssize(balls)) std::rotate(balls.end() - 1 - younger, balls.end() - 1, balls.end());
    return shown;
}

MapObject* TrophyBallMgr::SendHome(std::vector<int>& ids, Vec3 place) {
    return FilterMapObject(ids) ? SendHome(GetNewTrophyBallData(ids), place) : nullptr;
}

MapObject* TrophyBallMgr::ReportHome(const Record& ball, Vec3 place) {
    // The ball goes to the end of both lists, so no rotation is needed here, unlike in SendHome.
    if (ball) AddOwn(ball);
    return ShowIfAtHome(ball, place);
}

MapObject* TrophyBallMgr::ReportHome(std::vector<int>& ids, Vec3 place) {
    return FilterMapObject(ids) ? ReportHome(GetNewTrophyBallData(ids), place) : nullptr;
}

int TrophyBallMgr::BallCount() {
    switch (GlobalVariable::GetGameState()) {
        case GameState::MainSceneMode:
            return static_cast<int>(BaseCampTrophyBallList().size());
        case GameState::AnniversaryScene:
            return AnniversaryBallCount();
        default:
            return 0;
    }
}

bool TrophyBallMgr::AreMoreBallsThan(int clientValue) {
    const auto limit = TableDataMgr::GetSingleClientValueData(clientValue);
    // The limit itself is still allowed: with a value of 30, 30 balls give false and 31 give true.
    // Text that is not a number counts as 0.
    return limit && BallCount() > std::atoi(limit->value.c_str());
}

// --- the island

MapObject* TrophyBallMgr::AddMSTrophyBall(Vec3 pos, std::vector<int>& idList) {
    if (!FilterMapObject(idList)) return nullptr;
    const Record record = GetNewTrophyBallData(idList);
    // Replaces the id that was derived from the rarity, because island balls share one id.
    record->id = kIslandBall;
    return &PutOnBoard(pos, *record);
}

MapObject* TrophyBallMgr::AddMSTrophyBallEntity(Vec3 pos, int specialOfferId) {
    const auto row = TableDataMgr::GetSingleMapObjectData(MapObject::OBJECT_ID_SPECIAL_BALL);
    // A lifetime in seconds, picked from the row's range. Without a row that has exactly two
    // values it is 0, so the bubble's end time is the current time.
    const int life = row && row->liveTime.size() == 2 ? RandomInt(row->liveTime[0], row->liveTime[1]) : 0;
    const auto bubble = std::make_shared<MapObjectGameData>(MapObject::OBJECT_ID_SPECIAL_BALL);
    bubble->shop_id = specialOfferId;
    bubble->status = GameProto::MAP_OBJECT_STATUS_LOCK;
    // Widened before the multiplication, because an int would overflow from 2147484 seconds on.
    bubble->MSSpecialTime = TimerMgr::GetMillisecond() + std::int64_t{life} * 1000;
    MapObjectGameData record(kIslandBall);
    record.object_list = {bubble};
    return &PutOnBoard(pos, record);
}

void TrophyBallMgr::AddMSTrophyBallForServer(const GameProto::Davidiv_island_data& island) {
    for (const auto& item : island.floating()) {
        std::vector<int> ids;
        // The copy into std::map sorts the ids, since a protobuf map has no defined order. The
        // contents {7: 2, 3: 1} become the list 3, 7, 7.
        for (const auto& [id, count] : std::map(item.content().begin(), item.content().end())) {
            if (count > kMostInIslandBall) Debug::LogErrorFormat("No ball holds {0} of the object {1}", count, id);
            // A count above the limit is logged but still yields 999 objects. An item without
            // contents leaves the list empty, and AddMSTrophyBall then creates no ball.
            ids.insert(ids.end(), std::min(count, kMostInIslandBall), static_cast<int>(id));
        }
        AddMSTrophyBall({item.position().x(), item.position().y(), 0}, ids);
    }
}

// --- the balls of a map that has just loaded

void TrophyBallMgr::InitTrophyBalls() {
    // The pointers belong to the previous board and must go before new balls are added, or the
    // indices would no longer match the records.
    allTrophyBallList().clear();
    MapKind::Current().ShowBalls();
}

void TrophyBallMgr::InitBasecampTrophyBalls(const Records& records) {
    PutAllOnBoard(records, 0);
}

void TrophyBallMgr::InitChapterTrophyBalls(int level) {
    // Uses find, because the index operator would create an empty entry for a map without balls.
    const auto found = ChapterEmptyBallDic().find(level);
    if (found != ChapterEmptyBallDic().end()) PutAllOnBoard(found->second, level);
}

void TrophyBallMgr::ClearLevelData(int level) {
    if (level < 1) return;
    ChapterEmptyBallDic().erase(level);
    // Positions must go together with the records. Otherwise the next balls of this map would take
    // over the old places by index.
    BallPos().erase(level);
}
