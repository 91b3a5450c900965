#pragma once

#include <map>
#include <memory>
#include <string_view>
#include <vector>

#include "core/basics/point.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"

class MapObject;
struct MapObjectGameData;

namespace google::protobuf {
template <class Element>
class RepeatedPtrField;
}

namespace GameProto {
class Davidiv_island_data;
class Map_object_data;
class Update_object_event;
}  // namespace GameProto

/// Keeps the records of the trophy balls of all maps except the island. A trophy ball holds objects (`object_list`)
/// until the player opens it. The server identifies a ball by its index, so the client must keep the records in the
/// server's order.
class TrophyBallRecords {
public:
    using Record = std::shared_ptr<MapObjectGameData>;
    using Records = std::vector<Record>;
    static constexpr int kAnniversaryMap = 4000;

    static Records& BaseCampTrophyBallList();
    static std::map<int, Records>& ChapterEmptyBallDic();  ///< the balls of all maps except the home map, by map index
    static int AnniversaryBallCount();

    // --- a ball's object id, which depends on the rarest object inside
    static int GetTrophyBallByRarity(int rarity);
    static int GetTrophyBallID(int id);
    static int GetTrophyBallID(const std::vector<int>& idList);
    static int GetTrophyBallID(const MapObjectGameData& ball);
    static int GetTrophyBallID(const GameProto::Map_object_data& ball);
    static bool IsTrophyBall(int id);
    /// True if a ball can hold the object: a creature, or anything that stands on cells.
    static bool IsMapObjectValid(int id);
    static bool IsMapObjectValid(const MapObject& object);
    /// Removes the ids that no ball can hold. Returns true if other ids are left.
    static bool FilterMapObject(std::vector<int>& idList);
    static bool TrophyBallEqual(const MapObjectGameData& a, const MapObjectGameData& b);
    static bool IsTrophyBallIncludedObjectEqual(const MapObjectGameData& a, const MapObjectGameData& b);
    /// True if the object has no saved state to restore, so that it can be set up as a new one.
    static bool ShouldInit(const MapObjectGameData& data);

    // --- creating records without placing a ball on the board
    static Record AddTrophyBallDataToBasecamp(std::vector<int>& idList);
    static void AddTrophyBallDataToBasecamp(int id);
    static void AddTrophyBallDataToChapter(std::vector<int>& idList, int level);
    static void AddTrophyBallDataToChapter(int id, int level);
    static void AddTrophyBallEntityToChapter(const Record& data, int level);
    static Record GetNewTrophyBallData(int id);
    static Record GetNewTrophyBallData(const std::vector<int>& idList);
    /// Returns a ball that holds these objects, in the server's format.
    static GameProto::Map_object_data GetMapObjectServerFloatingData(const std::vector<int>& rewardList);
    static GameProto::Map_object_data GetMapObjectData(int id);

    // --- opening. `released` holds the indices of the objects that left the ball, in descending order. The `Update`
    // functions return the record with the remaining contents.
    static bool CheckDataValid(const MapObjectGameData& ball, int level);
    static Record UpdateTrophyBallData(const MapObjectGameData& ball, const std::vector<int>& released,
                                       const GameProto::Update_object_event& placed);
    static Record UpdateTrophyBallDataInChapter(const MapObjectGameData& ball, const std::vector<int>& released);

    static void Log(std::string_view message);
};

/// Restores the trophy balls when the game loads. The server stores the balls of the home map and the anniversary map;
/// the local database adds their timers and positions. The balls of chapters and festivals are only in the local
/// database.
class TrophyBallLoading {
public:
    using ServerBalls = google::protobuf::RepeatedPtrField<GameProto::Map_object_data>;

    static void InitBaseCampDataFromServer(const ServerBalls& floating);
    static void InitAnniversaryDataFromServer(const ServerBalls& floating);
    static void InitMountainsSeasDataFromServer(const ServerBalls& floating);
    /// Puts the home map's balls into the server's order. Returns false if the server has a ball that the client lacks.
    static bool SortBaseCampLikeServer(const ServerBalls& floating);
    static void InitLevelDataCache();
    static void InitBallPos();
};

/// The positions of the trophy balls, which float over the board.
class TrophyBallPlaces {
public:
    static constexpr float TROPHY_BALL_RADIUS = 0.65f;
    /// Returns the place for a new ball: the open land nearest to the middle of the view that no other ball covers, or
    /// sealed land if there is none near the middle.
    static Vec3 MiddleOfView();

    /// The positions of the balls on each map, in the order of their records. The key is the index of the map.
    static std::map<int, std::vector<Vec3>>& BallPos();
    static Vec3 GetCachePos(int level, int index, bool& found);
    static Vec3 GetRandomInitPos(int count, bool isChapter);
    /// Copies the positions of the balls on the current board to `BallPos`. Does nothing while the board is being
    /// loaded or cleared.
    static void RecordBallPos();
    /// Arranges the balls in rings around the open land nearest to the middle of the view.
    static void ResetAllBallPos();
};

/// Creates trophy balls, which hold objects until the player opens them. The caller must report new balls to the
/// server, except those of `SendHome`.
class TrophyBallMgr : public Component, public TrophyBallRecords, public TrophyBallLoading, public TrophyBallPlaces {
public:
    void Created() override;

    /// The balls on the current board, in the order of their records.
    static std::vector<MapObject*>& allTrophyBallList();
    static void RemoveTrophyBall(MapObject& ball);

    // --- creating balls. Ids that no ball can hold are removed from the list; the result is null if none is left.
    static MapObject* AddTrophyBall(Point point, std::vector<int>& idList);
    static MapObject* AddTrophyBall(Vec3 pos, std::vector<int>& idList);
    static MapObject* AddTrophyBall(Point point, int id);
    static MapObject* AddTrophyBall(Vec3 pos, int id);
    /// Puts the object into a ball, with all of its state. The caller must remove the object from the board.
    static MapObject* AddTrophyBall(Vec3 pos, MapObject& object);
    static MapObject* AddTrophyBallEntity(Vec3 pos, const Record& data);

    // --- creating a ball on the home map. The result is null while another map is open; the ball then appears when the
    // home map loads. So if you need to fill or report the ball, create its record yourself and pass the record.
    static MapObject* SendHome(const Record& ball, Vec3 place = MiddleOfView());
    static MapObject* SendHome(std::vector<int>& ids, Vec3 place = MiddleOfView());
    /// Use this for balls that the caller reports to the server, and `SendHome` for rewards that the server adds by
    /// itself.
    static MapObject* ReportHome(const Record& ball, Vec3 place = MiddleOfView());
    static MapObject* ReportHome(std::vector<int>& ids, Vec3 place = MiddleOfView());

    /// Returns the number of balls on the current map, or 0 if this map has no limit for them.
    static int BallCount();
    /// Compares `BallCount` with the limit in this row of the client value table. Returns false if there is no such
    /// row.
    static bool AreMoreBallsThan(int clientValue);

    // --- the island's balls, which are not kept in `TrophyBallRecords`
    static MapObject* AddMSTrophyBall(Vec3 pos, std::vector<int>& idList);
    static MapObject* AddMSTrophyBallEntity(Vec3 pos, int specialOfferId);
    static void AddMSTrophyBallForServer(const GameProto::Davidiv_island_data& island);
    static void ChangeMSTrophyBallToLingShi();

    // --- the balls of a map that has just loaded
    static void InitTrophyBalls();
    static void InitBasecampTrophyBalls(const Records& records);
    static void InitChapterTrophyBalls(int level);
    /// Deletes the records and positions of a map's balls, but not the balls on the board. Does nothing for the home
    /// map.
    static void ClearLevelData(int level);

    BOOST_DESCRIBE_CLASS(TrophyBallMgr, (Component), (), (), ())
};
