#pragma once

#include <boost/describe/class.hpp>
#include <memory>
#include <vector>

#include "core/basics/array_2d.h"

enum class MapGridState : int;

constexpr int kLand = 1, kBridge = 2;  ///< values of `hasTerrain`
/// A cell is sealed if its `sealLockId` is at least 100. On the home map, areas with ids from 500 open for money, spent
/// diamonds or a player level.
constexpr int kFirstSeal = 100, kFirstHighEndSeal = 500;

/// One saved cell of a board.
struct MapGridGameData {
    int x = 0, y = 0;
    int hasTerrain = 0;     ///< `kLand`, `kBridge` or 0
    int hasVegetation = 0;  ///< a `VegetationData` id
    int vegetationHue = 0;
    int entityId = 0;           ///< id of the object whose anchor is this cell, or 0
    int purificationLevel = 0;  ///< a `DeadLandData` id, or 0 if cured
    int sealLockId = 0;         ///< id of the sealed area that contains the cell, or 0
};
BOOST_DESCRIBE_STRUCT(MapGridGameData, (),
                      (x, y, hasTerrain, hasVegetation, vegetationHue, entityId, purificationLevel, sealLockId))

/// Returns the state that follows from a cell's saved values.
MapGridState StateOf(int sealLockId, int terrain, int deadLevel);

/// The cells of a saved board, stored as JSON in layouts and caches.
struct MapDataCache {
    static constexpr int kLongestSide = 256;  ///< larger maps are treated as damaged

    int width = 0, height = 0;
    std::vector<std::shared_ptr<MapGridGameData>> playerDataList;
    Array2D<std::shared_ptr<MapGridGameData>> mapDataArray;  ///< `playerDataList` by position; filled by `Init`

    bool HasSoundSize() const { return width > 0 && height > 0 && width <= kLongestSide && height <= kLongestSide; }
    void Init();

    BOOST_DESCRIBE_CLASS(MapDataCache, (), (width, height, playerDataList), (), (mapDataArray))
};

/// The progress of a cell's purification.
struct PurificationData {
    int x = 0, y = 0;
    int value = 0;
};
BOOST_DESCRIBE_STRUCT(PurificationData, (), (x, y, value))

/// A purification power that was released and has not reached its land yet.
struct ReleasedPower {
    int id = 0, power = 0;
    int x = 0, y = 0;  ///< the target cell
    bool isAutomatic = false;
};
BOOST_DESCRIBE_STRUCT(ReleasedPower, (), (id, power, x, y, isAutomatic))

struct MapGridPurificationDataCache {
    std::vector<PurificationData> purificationList;
    std::vector<ReleasedPower> released;  ///< in the order in which they will land
};
BOOST_DESCRIBE_STRUCT(MapGridPurificationDataCache, (), (purificationList, released))
