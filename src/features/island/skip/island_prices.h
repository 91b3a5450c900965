#pragma once

#include <boost/describe/enum.hpp>

class MapObject;

/// The kinds of work that the player can finish immediately for gems.
enum class SkipTimeType : int { CollectRuinAddSpeed, BuildingAddSpeed, PlantAddSpeed, MiracleAddSpeed };
BOOST_DESCRIBE_ENUM(SkipTimeType, CollectRuinAddSpeed, BuildingAddSpeed, PlantAddSpeed, MiracleAddSpeed)

/// The island's prices in gems: for skipping waiting times, and for stones or materials that the player lacks.
class IslandPrices {
public:
    static int TimeToGem(float seconds);  ///< price in gems for skipping this time; 0 for 30 seconds or less
    static int LingShiToGem(int stones);
    static int MaterialsToGem(int materials);

    /// Takes gems for the remaining time, and finishes the work on an object at once. Does nothing if the player has
    /// too few gems, or if the work is already done.
    static void MSSkipTimeUIHandle(MapObject& object, SkipTimeType type);
};
