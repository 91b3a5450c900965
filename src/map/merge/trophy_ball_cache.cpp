// The part of `CacheWriters` that saves the trophy balls and their positions.

#include <boost/json.hpp>

#include "map/merge/trophy_ball_mgr.h"
#include "net/reports/own_board.h"
#include "storage/local_cache.h"
#include "storage/map_object_game_data.h"
#include "storage/saved_object_json.h"

namespace json = boost::json;

void CacheWriters::SaveChapterTrophyball() {
    // While the board is held back, the table keeps what was saved before.
    if (OwnBoard::IsHeldBack()) return;
    LocalCache::RewriteTable("trophyball_data", [](Command& write) {
        for (const auto& [map, balls] : TrophyBallMgr::ChapterEmptyBallDic()) {
            json::array pairs;  // each ball is followed by its contents
            // Two balls A and B become [A, contents of A, B, contents of B]. `InitLevelDataCache`
            // reads the array in steps of two and refuses an odd length, so always add both
            // entries.
            for (const auto& ball : balls) {
                pairs.push_back(ToSavedObject(*ball));
                pairs.push_back(ToSavedContents(*ball));
            }
            write(map, json::serialize(pairs));
        }
    });
}

void CacheWriters::SaveCampTrophyBall() {
    LocalCache::RewriteTable("base_camp_trophy", [](Command& write) {
        int row = 0;
        // The row number keeps the order of the list, which matters because
        // `InitBaseCampDataFromServer` pairs saved balls with the server's by position.
        for (const auto& ball : TrophyBallMgr::BaseCampTrophyBallList()) {
            write(row++, json::serialize(ToSavedContents(*ball)), json::serialize(ToSavedObject(*ball)));
        }
    });
}

void CacheWriters::SaveTrophyballPosition() {
    // Brings `BallPos` up to date first; otherwise the table would get the positions of an earlier
    // recording.
    TrophyBallMgr::RecordBallPos();
    LocalCache::RewriteTable("trophyball_position", [](Command& write) {
        for (const auto& [map, places] : TrophyBallMgr::BallPos()) {
            json::array list;
            for (const Vec3 place : places) list.push_back({{"x", place.x}, {"y", place.y}, {"z", place.z}});
            write(map, json::serialize(list));
        }
    });
}
