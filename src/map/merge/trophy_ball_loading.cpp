// `TrophyBallLoading`, the part of `TrophyBallMgr` that restores the balls when the game loads.

#include <algorithm>
#include <boost/json.hpp>

#include "core/app/is_in.h"
#include "engine/base/debug.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "storage/map_object_game_data.h"
#include "storage/result_table.h"
#include "storage/saved_object_json.h"

namespace json = boost::json;
using Record = TrophyBallMgr::Record;
using Records = TrophyBallMgr::Records;

namespace {

// With the cache closed this gives an empty table, so the readers below find no rows and need no
// check of their own.
ResultTable Load(std::string_view name) {
    return LocalCache::IsOpen() ? LocalCache::LoadTable(name) : ResultTable();
}

/// Calls `read` for each row until `read` returns false. Logs and skips rows for which `read` throws.
template <class Reader>
void ReadRows(const ResultTable& table, Reader read) {
    for (std::size_t row = 0; row < table.RowCount(); ++row) {
        try {
            if (!read(row)) return;
        } catch (const std::exception& error) {
            Debug::LogErrorFormat("Row {0} of the saved trophy balls is damaged: {1}", row, error.what());
        }
    }
}

// Each entry of `contents` is a string that holds JSON of its own, so it is parsed a second time.
// Damaged text throws, and `ReadRows` then skips the whole row.
Record ReadBall(const json::value& saved, const json::value& contents) {
    const Record ball = FromSavedObject(saved);
    for (const json::value& text : contents.as_array()) {
        ball->object_list.push_back(FromSavedObject(json::parse(text.as_string())));
    }
    return ball;
}

// The position comes from the caller, and the id is worked out from the server's data by
// `GetTrophyBallID`.
Record FromServer(const GameProto::Map_object_data& data, int x, int y) {
    const Record ball = DataConvert::ToMapObjectGameData(data, x, y);
    ball->id = TrophyBallMgr::GetTrophyBallID(data);
    return ball;
}

/// Copies the timers and the building progress of the contents from `local`, the locally saved ball, because the server
/// stores neither recharge times nor building progress. Both balls must have the same contents.
void CopyLocalState(const MapObjectGameData& local, MapObjectGameData& ball) {
    using Data = MapObjectGameData;
    // Contents are paired by index, so their order must match too. Callers make sure of this with
    // `TrophyBallEqual`.
    for (std::size_t i = 0; i < ball.object_list.size(); ++i) {
        for (const auto timer : {&Data::dead_time, &Data::delete_time, &Data::tap_recharge_time,
                                 &Data::collect_recharge_time, &Data::spawn_recharge_time}) {
            (*ball.object_list[i]).*timer = (*local.object_list[i]).*timer;
        }
        ball.object_list[i]->foundation_progress = local.object_list[i]->foundation_progress;
    }
}

}  // namespace

void TrophyBallLoading::InitBaseCampDataFromServer(const ServerBalls& floating) {
    Debug::Log("TrophyBallMgr -> 加载关卡战利品球数据");
    // Clears and refills the balls of all other maps, including the anniversary map. Run this
    // before `InitAnniversaryDataFromServer`, which takes its local state from there; afterwards
    // it would discard the server's balls.
    InitLevelDataCache();
    Debug::Log("TrophyBallMgr -> 加载大本营战利品球数据");
    Records local;
    const ResultTable table = Load("base_camp_trophy");
    ReadRows(table, [&](std::size_t row) {
        local.push_back(ReadBall(json::parse(table.Text(row, "ball_value")), json::parse(table.Text(row, "value"))));
        return true;
    });

    Records& balls = TrophyBallMgr::BaseCampTrophyBallList();
    balls.clear();
    for (const auto& data : floating) {
        // `balls.size()` is the index of the current server ball. If the server has more balls
        // than were saved, the index wraps around: with two saved balls, the third (index 2) takes
        // the position of saved ball 0.
        const Record known = local.empty() ? nullptr : local[balls.size() % local.size()];
        const Record ball = FromServer(data, known ? known->x : 0, known ? known->y : 0);
        // The paired ball may be a different one, so its position is used anyway, but its timers
        // only if both balls are equal.
        if (known && TrophyBallMgr::TrophyBallEqual(*ball, *known)) CopyLocalState(*known, *ball);
        balls.push_back(ball);
    }
}

void TrophyBallLoading::InitAnniversaryDataFromServer(const ServerBalls& floating) {
    Debug::Log("TrophyBallMgr -> 加载周年庆战利品球数据");
    Records& balls = TrophyBallMgr::ChapterEmptyBallDic()[TrophyBallMgr::kAnniversaryMap];
    // Takes the saved balls out as candidates and leaves an empty list, which is filled again in
    // the server's order.
    Records candidates = std::exchange(balls, {});
    for (const auto& data : floating) {
        const Record ball = balls.emplace_back(FromServer(data, 0, 0));
        const auto known = std::ranges::find_if(
            candidates, [&](const Record& each) { return TrophyBallMgr::TrophyBallEqual(*ball, *each); });
        if (known == candidates.end()) continue;
        CopyLocalState(**known, *ball);
        // Each saved ball is used once. Two equal balls from the server thus get the timers of two
        // different saved balls, not both those of the first.
        candidates.erase(known);
    }
}

void TrophyBallLoading::InitMountainsSeasDataFromServer(const ServerBalls& floating) {
    InitAnniversaryDataFromServer(floating);
}

// Puts the home balls into the server's order. Returns false at the first server ball that has no
// match; the balls moved until then keep their new places. Local balls that the server does not
// list end up at the end and do not count as a failure.
bool TrophyBallLoading::SortBaseCampLikeServer(const ServerBalls& floating) {
    Records& balls = TrophyBallMgr::BaseCampTrophyBallList();
    std::vector<MapObject*>& shown = TrophyBallMgr::allTrophyBallList();
    // The shown objects can follow the same moves only if both lists match index by index, so
    // their lengths must be equal.
    const bool isHomeShown = IsIn(GameState::MainSceneMode) && shown.size() == balls.size();
    std::ptrdiff_t place = 0;
    for (const auto& data : floating) {
        const Record wanted = FromServer(data, 0, 0);
        const auto isWanted = [&](const Record& ball) { return TrophyBallMgr::TrophyBallEqual(*ball, *wanted); };
        // Balls before `place` are already matched. Searching from there on lets equal balls match
        // one by one.
        const auto found = std::find_if(balls.begin() + place, balls.end(), isWanted) - balls.begin();
        if (found == std::ssize(balls)) return false;
        const auto moveToPlace = [=](auto& list) {
            // The rotation moves one ball forward and keeps the order of those it passes. For A B
            // C and the server's C A B, the first round (`place` 0, `found` 2) gives C A B, and
            // the later rounds change nothing.
            std::rotate(list.begin() + place, list.begin() + found, list.begin() + found + 1);
        };
        moveToPlace(balls);
        if (isHomeShown) moveToPlace(shown);
        ++place;
    }
    return true;
}

void TrophyBallLoading::InitLevelDataCache() {
    InitBallPos();
    TrophyBallMgr::ChapterEmptyBallDic().clear();
    const ResultTable table = Load("trophyball_data");
    // A closed cache also gives a table without columns, hence the check for `IsOpen`. An open one
    // without "value" has an older layout, which is upgraded instead of read.
    if (LocalCache::IsOpen() && !table.HasColumn("value")) return LocalCache::UpgradeDatabaseForChapterTrophyball();
    ReadRows(table, [&](std::size_t row) {
        const json::array pairs = json::parse(table.Text(row, "value")).as_array();
        // An odd length means that balls and contents no longer pair up. Returning false ends the
        // reading of all further rows, while maps read before stay.
        if (pairs.size() % 2 != 0) {
            Debug::LogError("检查战利品球本地存储逻辑");
            return false;
        }
        Records balls;
        // The balls are collected in a local list first. If one of them is damaged, the exception
        // leaves the map without an entry instead of with half of its balls.
        for (std::size_t i = 0; i < pairs.size(); i += 2) balls.push_back(ReadBall(pairs[i], pairs[i + 1]));
        TrophyBallMgr::ChapterEmptyBallDic()[static_cast<int>(table.Integer(row, "index"))] = std::move(balls);
        return true;
    });
}

void TrophyBallLoading::InitBallPos() {
    TrophyBallMgr::BallPos().clear();
    const ResultTable table = Load("trophyball_position");
    ReadRows(table, [&](std::size_t row) {
        const json::value saved = json::parse(table.Text(row, "value"));
        std::vector<Vec3> places;
        for (const json::value& place : saved.as_array()) {
            // A missing axis throws, so `ReadRows` drops the whole row and the map gets no
            // positions.
            const auto number = [&](std::string_view axis) { return place.at(axis).to_number<float>(); };
            places.push_back({number("x"), number("y"), number("z")});
        }
        TrophyBallMgr::BallPos()[static_cast<int>(table.Integer(row, "level"))] = std::move(places);
        return true;
    });
}
