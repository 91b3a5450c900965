#include "protocol/messages.h"

#include "map/board/data_convert.h"

#include "core/show_object_data.h"
#include "storage/map_object_game_data.h"

std::vector<ShowObjectData> DataConvert::GetShowDataFromTrophyBall(const GameProto::Map_object_data&) {
    return {};
}
std::shared_ptr<MapObjectGameData> DataConvert::ToMapObjectGameData(const GameProto::Map_object_data& serverData, int,
                                                                    int) {
    auto data = std::make_shared<MapObjectGameData>();
    data->id = static_cast<int>(serverData.id());
    return data;
}
int DataConvert::CalculateTrophyBallID(const GameProto::Map_object_data& serverData) {
    return static_cast<int>(serverData.id());
}
