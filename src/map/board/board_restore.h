#pragma once

#include <string>
#include <string_view>

namespace GameProto {
class Coord;
class Map_object_data;
class Resting_building_data;
}  // namespace GameProto

/// A tool for support: restores the objects on the home map from the log of an earlier report.
class BoardRestore {
public:
    /// Removes all movable objects from the board, and sends the objects in
    /// `GlobalVariable::ServerUpdateMapObjectLogData` to the server. These objects appear when the map is loaded again.
    static void RestorePlayerDataByServerUpdataMapobjectLog();

    // These functions read parts of the log. They throw if a number is malformed.
    static GameProto::Coord GetCoord(std::string& text);  ///< also removes the coordinate from `text`
    static GameProto::Map_object_data GetMapObjectDataItem(std::string& text);
    static GameProto::Resting_building_data GetResting_BuildingData(std::string_view text);
};
