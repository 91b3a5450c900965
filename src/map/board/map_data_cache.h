#pragma once

#include <boost/describe/class.hpp>
#include <memory>
#include <vector>

#include "core/basics/array_2d.h"

enum class MapGridState : int;

constexpr int kLand = 1, kBridge = 2;  ///< what a cell of a map is drawn as
/// The numbers of sealed areas begin here; those of the high-end areas are 501 to 505.
constexpr int kFirstSeal = 100, kFirstHighEndSeal = 500;

/// One saved cell of a board.
struct MapGridGameData {
    int x = 0, y = 0;
    int hasTerrain = 0;     ///< 1 land, 2 bridge
    int hasVegetation = 0;  ///< a `VegetationData` id
    int vegetationHue = 0;
    int entityId = 0;           ///< the object whose anchor the cell is
    int purificationLevel = 0;  ///< a `DeadLandData` id; 0: cured
    int sealLockId = 0;         ///< of the area that covers it, or 0
};
BOOST_DESCRIBE_STRUCT(MapGridGameData, (),
                      (x, y, hasTerrain, hasVegetation, vegetationHue, entityId, purificationLevel, sealLockId))

/// The state in which a cell begins.
MapGridState StateOf(int sealLockId, int terrain, int deadLevel);

/// The cells of a saved board; layouts and caches keep it as JSON.
struct MapDataCache {
    static constexpr int kLongestSide = 256;  ///< of a map that is believed

    int width = 0, height = 0;
    std::vector<std::shared_ptr<MapGridGameData>> playerDataList;
    Array2D<std::shared_ptr<MapGridGameData>> mapDataArray;  ///< the same by place, after `Init`

    bool HasSoundSize() const { return width > 0 && height > 0 && width <= kLongestSide && height <= kLongestSide; }
    void Init();
};
BOOST_DESCRIBE_STRUCT(MapDataCache, (), (width, height, playerDataList))

/// How far the purification of a cell has come.
struct PurificationData {
    int x = 0, y = 0;
    int value = 0;
};
BOOST_DESCRIBE_STRUCT(PurificationData, (), (x, y, value))

/// A purification power that has been released and not reached its land yet.
struct ReleasedPower {
    int id = 0, power = 0;
    int x = 0, y = 0;  ///< the cell to which it flies
    bool isAutomatic = false;
};
BOOST_DESCRIBE_STRUCT(ReleasedPower, (), (id, power, x, y, isAutomatic))

struct MapGridPurificationDataCache {
    std::vector<PurificationData> purificationList;
    std::vector<ReleasedPower> released;  ///< the next to land first
};
BOOST_DESCRIBE_STRUCT(MapGridPurificationDataCache, (), (purificationList, released))
