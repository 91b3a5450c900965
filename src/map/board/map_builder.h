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

/// The passes that turn a saved map into the board, in their order. Whatever is wrong in the data is logged and left
/// out or mended, so that every load ends with a board.
class MapBuilder {
public:
    /// The cells must exist. Every layer gets its tiles, so that a piece is drawn once and knows its neighbours.
    MapBuilder(const MapDataCache& layout, std::shared_ptr<EntityAndMonsterDataTempCache> savedObjects);

    std::size_t CountRecords() const { return records.size(); }
    /// Names of the pictures of the turf, the objects and the signs; not every one of them exists.
    std::set<std::string> PicturesToPrepare() const;
    void DrawGround(std::size_t index);
    void DrawSeal(std::size_t index);
    void DrawObject(std::size_t index);
    /// Follows while the cell's parts are still in the processor's cache: a large board outgrows it. An object on
    /// several cells gets its look with the last of them.
    void SetState(std::size_t index);
    /// From here on objects have timers.
    void RestoreObjectOnCell(std::size_t index) const;
    std::vector<std::shared_ptr<MapObjectGameData>> SavedObjects() const;
    /// Passes over the record of an object on cells.
    static void CreateFloatingObject(const MapObjectGameData& saved);
    static void ApplyCureCounts(const MapGridPurificationDataCache& counts);
    /// At home, objects that found their cells taken come back through trophy balls.
    void RepairClashes() const;

private:
    struct Record {
        Point point;
        int terrain, turf, entityId, level, sealLockId;
    };
    void AddRecord(const MapGridGameData& saved);
    void StoreTiles(const Record& record, const TilePtr& turfTile);
    static void FitTurfToNeighbours(const MapGrid& cell);
    /// False when the object stays away.
    bool PlaceObject(Point point, int id);
    void NoteClash(Point point, int id);

    std::vector<Record> records;
    std::shared_ptr<EntityAndMonsterDataTempCache> savedObjects;
    std::vector<std::pair<Point, int>> clashes;
    bool hasRock;  ///< land and bridges are drawn; elsewhere the turf is all
    bool hasShownDialog = false;
};
