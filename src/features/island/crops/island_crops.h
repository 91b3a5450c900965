#pragma once

#include <vector>

class MapObject;

/// Sends the reports about crops and their fruits.
class IslandCrops {
public:
    /// Reports that a crop has ripened, by itself or for gems.
    static void MS_SendCollectCrop_Server(MapObject& crop, int outputId, int outputCount, int costGem);
    /// Reports that these fruits are moved into the backpack.
    static void MS_SendCollectCrop_Server(const std::vector<MapObject*>& fruits);
};
