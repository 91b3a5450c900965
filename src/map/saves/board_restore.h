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
    /// Removes the movable objects on cured land, and sends the objects in
    /// `GlobalVariable::ServerUpdateMapObjectLogData` to the server. These objects appear when the map is loaded again.
    static void RestorePlayerDataByServerUpdataMapobjectLog();

    // These functions read parts of the log. They throw if a number is malformed.
    /// also removes everything up to the object's data from `text`
    static GameProto::Coord GetCoord(std::string& text);
    static GameProto::Map_object_data GetMapObjectDataItem(std::string& text);
    static GameProto::Resting_building_data GetResting_BuildingData(std::string_view text);
};
