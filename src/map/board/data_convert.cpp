/*
 * Builds local object records from server messages or board objects, and coordinates for messages
 * to the server. The overloads for messages take only the id from the message, while the cell
 * comes from the caller. The overload for a board object reads everything from the object.
 */
#include "protocol/messages.h"

#include "map/board/data_convert.h"

#include "core/show_object_data.h"
#include "map/objects/map_object.h"
#include "storage/map_object_game_data.h"

std::vector<ShowObjectData> DataConvert::GetShowDataFromTrophyBall(const GameProto::Map_object_data&) {
    return {};
}
std::shared_ptr<MapObjectGameData> DataConvert::ToMapObjectGameData(const GameProto::Map_object_data& serverData, int x,
                                                                    int y) {
    auto data = std::make_shared<MapObjectGameData>(static_cast<int>(serverData.id()));
    data->x = x;
    data->y = y;
    return data;
}
std::shared_ptr<MapObjectGameData> DataConvert::ToMapObjectGameData(const GameProto::Object_item& serverData, int x,
                                                                    int y) {
    auto data = std::make_shared<MapObjectGameData>(static_cast<int>(serverData.id()));
    data->x = x;
    data->y = y;
    return data;
}
// The only overload that fills `only_id`. The position is the object's `StaticPos`.
std::shared_ptr<MapObjectGameData> DataConvert::ToMapObjectGameData(const MapObject& object) {
    auto data = std::make_shared<MapObjectGameData>(object.Id());
    data->x = object.StaticPos().x;
    data->y = object.StaticPos().y;
    data->only_id = object.MonsterOnlyId();
    return data;
}
int DataConvert::CalculateTrophyBallID(const GameProto::Map_object_data& serverData) {
    return static_cast<int>(serverData.id());
}
GameProto::Coord DataConvert::GetCoord(Point point) {
    GameProto::Coord coord;
    // The message holds unsigned numbers, so the point must not be negative: -1 would become
    // 4294967295.
    coord.set_x(static_cast<std::uint32_t>(point.x));
    coord.set_y(static_cast<std::uint32_t>(point.y));
    return coord;
}
// One list for the whole program, returned by reference: what a caller adds stays until someone
// removes it.
std::vector<GameProto::Coord_data>& DataConvert::removeList() {
    static std::vector<GameProto::Coord_data> list;
    return list;
}
void DataConvert::ConverUpdateObjectToSendServer(GameProto::Object_act_type, std::string_view) {}
void DataConvert::DelMonsterToServer(const MapObject&) {}
