#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/base/math.h"
#include "protocol/forward.h"

class MapObject;
struct MapObjectGameData;

/// Balls that hold several objects until the player opens them.
class TrophyBallMgr {
public:
    /// The balls of the home map, then those of chapters and of other maps by their index; contents in `object_list`.
    static std::vector<std::shared_ptr<MapObjectGameData>>& BaseCampTrophyBallList();
    static std::map<int, std::vector<std::shared_ptr<MapObjectGameData>>>& ChapterEmptyBallDic();
    /// Where the balls of each map float, in the order of their records.
    static std::map<int, std::vector<Vec3>>& BallPos();
    /// Remembers the places of the balls on the present board.
    static void RecordBallPos();

    static constexpr Vec3 BASECAMP_INIT_POS{2, 12, 0};  ///< where the home map's balls appear

    /// Takes out of the list what can't be in a ball. Null when nothing is left.
    static MapObject* AddTrophyBall(Vec3 pos, std::vector<int>& idList);
    static MapObject* AddTrophyBallEntity(Vec3 pos, const std::shared_ptr<MapObjectGameData>& data);
    /// A ball with these objects, as the server keeps it.
    static GameProto::Map_object_data GetMapObjectServerFloatingData(const std::vector<int>& rewardList);
};
