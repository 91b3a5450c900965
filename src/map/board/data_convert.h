#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "core/point.h"
#include "protocol/forward.h"

class MapObject;
struct MapObjectGameData;
struct ShowObjectData;

/// Turns board objects into what the server and the local stores keep, and back.
class DataConvert {
public:
    /// One line for each kind of object in a trophy ball.
    static std::vector<ShowObjectData> GetShowDataFromTrophyBall(const GameProto::Map_object_data& serverData);
    static std::shared_ptr<MapObjectGameData> ToMapObjectGameData(const GameProto::Map_object_data& serverData, int x,
                                                                  int y);
    /// Of the island.
    static std::shared_ptr<MapObjectGameData> ToMapObjectGameData(const GameProto::Object_item& serverData, int x,
                                                                  int y);
    static std::shared_ptr<MapObjectGameData> ToMapObjectGameData(const MapObject& object);
    static GameProto::Coord GetCoord(Point point);
    /// What leaves its cell with the next change, and the change itself.
    static std::vector<GameProto::Coord_data>& removeList();
    static void ConverUpdateObjectToSendServer(GameProto::Object_act_type type, std::string_view extra = {});
    static void DelMonsterToServer(const MapObject& monster);
    /// Id of the ball that fits its contents.
    static int CalculateTrophyBallID(const GameProto::Map_object_data& serverData);
};
