#pragma once

#include <memory>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "core/basics/point.h"
#include "map/tilemap/tile_history.h"

class MapGrid;
struct EntityAndMonsterDataTempCache;
struct MapDataCache;
struct MapGridGameData;
struct MapGridPurificationDataCache;
struct MapObjectGameData;

/// Builds the board from a saved map. Call the functions in the order of their declaration. Faulty data is logged and
/// then repaired or skipped.
class MapBuilder {
public:
    /// Stores the map's tiles without drawing them. Create the board's cells first.
    MapBuilder(const MapDataCache& layout, std::shared_ptr<EntityAndMonsterDataTempCache> savedObjects);

    std::size_t CountRecords() const { return records.size(); }
    /// Returns the names of pictures to load before drawing. Some of these pictures may not exist.
    std::set<std::string> PicturesToPrepare() const;
    void DrawGround(std::size_t index);
    void DrawSeal(std::size_t index);
    void DrawObject(std::size_t index);
    /// Sets the cell's state: sealed, dead or cured.
    void SetState(std::size_t index);
    /// Restores the saved data of the object on this cell, and starts its timers.
    void RestoreObjectOnCell(std::size_t index) const;
    std::vector<std::shared_ptr<MapObjectGameData>> SavedObjects() const;
    /// Creates a floating object from its saved data. Does nothing if the data belongs to an object that stands on
    /// cells.
    static void CreateFloatingObject(const MapObjectGameData& saved);
    static void ApplyCureCounts(const MapGridPurificationDataCache& counts);
    /// On the home map, puts objects whose cells were already occupied into trophy balls, so that the player does not
    /// lose them.
    void RepairClashes() const;

private:
    struct Record {
        Point point;
        int terrain, turf, entityId, level, sealLockId;
    };
    void AddRecord(const MapGridGameData& saved);
    void StoreTiles(const Record& record, const TilePtr& turfTile);
    static void FitTurfToNeighbours(const MapGrid& cell);
    /// Returns false if the object was not placed.
    bool PlaceObject(Point point, int id);
    void NoteClash(Point point, int id);

    std::vector<Record> records;
    std::shared_ptr<EntityAndMonsterDataTempCache> savedObjects;
    std::vector<std::pair<Point, int>> clashes;
    bool hasRock;  ///< true if the map draws land and bridges, not only turf
    bool hasShownDialog = false;
};
