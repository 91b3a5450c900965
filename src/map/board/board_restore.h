#pragma once

#include <string>
#include <string_view>

namespace GameProto {
class Coord;
class Map_object_data;
class Resting_building_data;
}  // namespace GameProto

/// For support: gives the server the home map of a logged report again.
class BoardRestore {
public:
    /// Reads `GlobalVariable::ServerUpdateMapObjectLogData`. What it lifts stays off the board until the next load.
    static void RestorePlayerDataByServerUpdataMapobjectLog();

    // Readers of the text form of messages; they throw where a number is none.
    static GameProto::Coord GetCoord(std::string& text);  ///< leaves what follows the coordinate
    static GameProto::Map_object_data GetMapObjectDataItem(std::string& text);
    static GameProto::Resting_building_data GetResting_BuildingData(std::string_view text);
};
