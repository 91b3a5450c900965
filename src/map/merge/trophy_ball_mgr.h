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

/// The records of the trophy balls of every map; contents stand in `object_list`. The server knows a ball by its place
/// in the list, so both sides add at the end.
class TrophyBallRecords {
public:
    using Record = std::shared_ptr<MapObjectGameData>;
    using Records = std::vector<Record>;
    static constexpr int kAnniversaryMap = 4000;

    static Records& BaseCampTrophyBallList();
    static std::map<int, Records>& ChapterEmptyBallDic();  ///< of all other maps, by their index
    static int AnniversaryBallCount();

    // --- which ball for what: the rarest content decides
    static int GetTrophyBallByRarity(int rarity);
    static int GetTrophyBallID(int id);
    static int GetTrophyBallID(const std::vector<int>& idList);
    static int GetTrophyBallID(const MapObjectGameData& ball);
    static int GetTrophyBallID(const GameProto::Map_object_data& ball);
    static bool IsTrophyBall(int id);
    /// A ball takes creatures and what stands on cells.
    static bool IsMapObjectValid(int id);
    static bool IsMapObjectValid(const MapObject& object);
    /// Takes out what no ball takes; true when something is left.
    static bool FilterMapObject(std::vector<int>& idList);
    static bool TrophyBallEqual(const MapObjectGameData& a, const MapObjectGameData& b);
    static bool IsTrophyBallIncludedObjectEqual(const MapObjectGameData& a, const MapObjectGameData& b);
    /// The content has no state worth restoring.
    static bool ShouldInit(const MapObjectGameData& data);

    // --- records without a ball on the board
    static Record AddTrophyBallDataToBasecamp(std::vector<int>& idList);
    static void AddTrophyBallDataToBasecamp(int id);
    static void AddTrophyBallDataToChapter(std::vector<int>& idList, int level);
    static void AddTrophyBallDataToChapter(int id, int level);
    static void AddTrophyBallEntityToChapter(const Record& data, int level);
    static Record GetNewTrophyBallData(int id);
    static Record GetNewTrophyBallData(const std::vector<int>& idList);
    /// A ball with these objects, as the server keeps it.
    static GameProto::Map_object_data GetMapObjectServerFloatingData(const std::vector<int>& rewardList);
    static GameProto::Map_object_data GetMapObjectData(int id);

    // --- opening. The released contents are named by their places, the highest first; the result is what stays.
    static bool CheckDataValid(const MapObjectGameData& ball, int level);
    static Record UpdateTrophyBallData(const MapObjectGameData& ball, const std::vector<int>& released,
                                       const GameProto::Update_object_event& placed);
    static Record UpdateTrophyBallDataInChapter(const MapObjectGameData& ball, const std::vector<int>& released);

    static void Log(std::string_view message);
};

/// Trophy balls between two runs. The server says which balls there are; the local store adds timers and places.
class TrophyBallLoading {
public:
    using ServerBalls = google::protobuf::RepeatedPtrField<GameProto::Map_object_data>;

    static void InitBaseCampDataFromServer(const ServerBalls& floating);
    static void InitAnniversaryDataFromServer(const ServerBalls& floating);
    static void InitMountainsSeasDataFromServer(const ServerBalls& floating);
    /// Puts those of home into the server's order, and newer ones behind them. False if the server has others.
    static bool SortBaseCampLikeServer(const ServerBalls& floating);
    static void InitLevelDataCache();
    static void InitBallPos();
};

/// Where the trophy balls float.
class TrophyBallPlaces {
public:
    static constexpr Vec3 BASECAMP_INIT_POS{2, 12, 0};  ///< where the home map's balls appear
    static constexpr float TROPHY_BALL_RADIUS = 0.65f;
    static Vec3 MiddleOfView();

    /// By map index, in the order of the records.
    static std::map<int, std::vector<Vec3>>& BallPos();
    static Vec3 GetCachePos(int level, int index, bool& found);
    static Vec3 GetRandomInitPos(int count, bool isChapter);
    /// Remembers the places of the balls on the present board, unless that is being built or cleared.
    static void RecordBallPos();
    /// Lays them out in rings.
    static void ResetAllBallPos();
};

/// Balls that hold what found no room until the player opens them. Whoever makes one tells the server.
class TrophyBallMgr : public Component, public TrophyBallRecords, public TrophyBallLoading, public TrophyBallPlaces {
public:
    void Created() override;

    static std::vector<MapObject*>& allTrophyBallList();  ///< on the present board, the oldest first
    static void RemoveTrophyBall(MapObject& ball);

    // --- new balls; null when nothing could go in. A list loses what no ball takes.
    static MapObject* AddTrophyBall(Point point, std::vector<int>& idList);
    static MapObject* AddTrophyBall(Vec3 pos, std::vector<int>& idList);
    static MapObject* AddTrophyBall(Point point, int id);
    static MapObject* AddTrophyBall(Vec3 pos, int id);
    /// With all of its state; the caller takes the object off the board.
    static MapObject* AddTrophyBall(Vec3 pos, MapObject& object);
    static MapObject* AddTrophyBallEntity(Vec3 pos, const Record& data);

    // --- a new ball for the home map, wherever the player is: at the place at once if that map stands, else with its
    // next load. Null if it waits. Who fills or reports the ball makes its record first.
    static MapObject* SendHome(const Record& ball, Vec3 place = MiddleOfView());
    static MapObject* SendHome(std::vector<int>& ids, Vec3 place = MiddleOfView());
    /// Sends home a ball that is reported now; with an answer, `SendHome` takes the ball for booked since the request.
    static MapObject* ReportHome(const Record& ball, Vec3 place = MiddleOfView());
    static MapObject* ReportHome(std::vector<int>& ids, Vec3 place = MiddleOfView());

    /// The balls that count towards the limit of the present map: those of the home or the anniversary map, 0
    /// elsewhere.
    static int BallCount();

    // --- the island's balls, which have no records here
    static MapObject* AddMSTrophyBall(Vec3 pos, std::vector<int>& idList);
    static MapObject* AddMSTrophyBallEntity(Vec3 pos, int specialOfferId);
    static void AddMSTrophyBallForServer(const GameProto::Davidiv_island_data& island);
    static void ChangeMSTrophyBallToLingShi();

    // --- when a map has loaded
    static void InitTrophyBalls();
    static void InitBasecampTrophyBalls(const Records& records);
    static void InitChapterTrophyBalls(int level);
    static void ClearLevelData(int level);  ///< never the home map

    BOOST_DESCRIBE_CLASS(TrophyBallMgr, (Component), (), (), ())
};
