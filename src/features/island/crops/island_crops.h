#pragma once

#include <vector>

class MapObject;

/// The reports of crops and their fruits.
class IslandCrops {
public:
    /// A crop has ripened, by time or for gems.
    static void MS_SendCollectCrop_Server(MapObject& crop, int outputId, int outputCount, int costGem);
    /// Reports that these fruits go into the backpack.
    static void MS_SendCollectCrop_Server(const std::vector<MapObject*>& fruits);
};
