#pragma once

#include <boost/describe/enum.hpp>

class MapObject;

/// The kinds of work that the player can finish at once.
enum class SkipTimeType : int { CollectRuinAddSpeed, BuildingAddSpeed, PlantAddSpeed, MiracleAddSpeed };
BOOST_DESCRIBE_ENUM(SkipTimeType, CollectRuinAddSpeed, BuildingAddSpeed, PlantAddSpeed, MiracleAddSpeed)

/// Prices in gems on the island, for skipped time and for missing goods.
class IslandPrices {
public:
    static int TimeToGem(float seconds);  ///< price in gems for skipping this time; up to 30 seconds are free
    static int LingShiToGem(int stones);
    static int MaterialsToGem(int materials);

    /// Takes gems for the remaining time, and finishes the work on an object at once. Does nothing if the player has
    /// too few gems, or if the work is already done.
    static void MSSkipTimeUIHandle(MapObject& object, SkipTimeType type);
};
