#pragma once

#include <string_view>

#include "core/basics/point.h"

class MapObject;

/// Saves the running countdowns of the objects on the home map and the anniversary map, because the server does not
/// know them. Writes the changed cells once a second.
class BoardTimers {
public:
    /// Creates the table for the current map's countdowns, and fills it from the board. Does nothing if the table
    /// exists.
    static void CreateMapObjectLocalDataTable(std::string_view tableName);

    /// The next two functions tell whether the countdowns of the home map, or those of the anniversary map, can be
    /// saved now.
    static bool CanSaveBaseCampMapObjectDataChange();
    static bool CanSaveAnniversaryMapObjectDataChange();

    /// Call this when an object has changed. `cell` is the object's anchor cell. Pass null when the object has left the
    /// cell.
    static void RecordDirtyMapObject(Point cell, MapObject* object);
    /// Call this each frame.
    static void Update();
    static void SaveAllMapObject();
    static void SaveDirtyMapObjects();
    /// Writes the whole board in the next frame. Call this if changes were not recorded, or if a failed save has undone
    /// earlier writes.
    static void SaveAllSoon();

    static constexpr float BATCH_UPDATE_INTERVAL = 1, BATCH_UPDATE_ALL_INTERVAL = 360;
};
