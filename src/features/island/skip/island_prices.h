#pragma once

#include <boost/describe/enum.hpp>

class MapObject;

/// The kinds of work that the player can finish at once.
enum class SkipTimeType : int { CollectRuinAddSpeed, BuildingAddSpeed, PlantAddSpeed, MiracleAddSpeed };
BOOST_DESCRIBE_ENUM(SkipTimeType, CollectRuinAddSpeed, BuildingAddSpeed, PlantAddSpeed, MiracleAddSpeed)

/// What time and missing goods cost in gems on the island.
class IslandPrices {
public:
    static int TimeToGem(float seconds);  ///< the price of skipping this time; the last half minute is free
    static int LingShiToGem(int stones);
    static int MaterialsToGem(int materials);

    /// Finishes the work on an object for the price of its remaining time. Does nothing if the player has too few gems,
    /// or if the work is already done.
    static void MSSkipTimeUIHandle(MapObject& object, SkipTimeType type);
};
