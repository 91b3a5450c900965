#pragma once

#include <string_view>

#include "core/basics/point.h"

class MapObject;

/// The running countdowns of the objects on the home map and the anniversary map, one row for each cell. The server
/// does not know them; they are laid over its data when the map is loaded again. Only changed cells are written, once a
/// second. What can't be written stays for the next time.
class BoardTimers {
public:
    /// Makes the table of the present map from its board, unless there is one.
    static void CreateMapObjectLocalDataTable(std::string_view tableName);

    /// The board is complete and is that of the home map, or the anniversary map.
    static bool CanSaveBaseCampMapObjectDataChange();
    static bool CanSaveAnniversaryMapObjectDataChange();

    /// The object at its anchor cell has changed, or, with null, has left the cell.
    static void RecordDirtyMapObject(Point cell, MapObject* object);
    /// The board's work for each frame.
    static void Update();
    static void SaveAllMapObject();
    static void SaveDirtyMapObjects();
    /// For when a save was undone that had written the board: the next frame writes all of it.
    static void SaveAllSoon();

    static constexpr float BATCH_UPDATE_INTERVAL = 1, BATCH_UPDATE_ALL_INTERVAL = 360;
};
