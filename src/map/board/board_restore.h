#pragma once

#include <string>
#include <string_view>

namespace GameProto {
class Coord;
class Map_object_data;
class Resting_building_data;
}  // namespace GameProto

/// A tool for support: replaces the objects of the home map by those of a logged report.
class BoardRestore {
public:
    /// Lifts all movable objects off the board, and reports the objects of the log
    /// `GlobalVariable::ServerUpdateMapObjectLogData` to the server instead. The reported objects appear when the map
    /// is loaded again.
    static void RestorePlayerDataByServerUpdataMapobjectLog();

    // Parsers for the text form of messages. They throw if a value is not a number.
    static GameProto::Coord GetCoord(std::string& text);  ///< removes the coordinate from `text`
    static GameProto::Map_object_data GetMapObjectDataItem(std::string& text);
    static GameProto::Resting_building_data GetResting_BuildingData(std::string_view text);
};
