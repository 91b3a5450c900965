#pragma once

#include <cstdint>

class MapObject;
enum class FoxType : int;

/// Reports construction work to the server, and grants the rewards for it. Buildings are repaired only once, but a
/// ruined factory must be rebuilt after every few harvests.
class IslandBuildings {
public:
    static void MS_SendRepairBuildingStart_Server(const MapObject& building, FoxType foxType,
                                                  std::int64_t milliseconds);
    /// Reports that a building or a miracle is finished, and grants its reward. If this has triggered a special offer,
    /// `ball` is the floating ball that contains the offer, otherwise null.
    static void MS_SendRepairBuildingEnd_Server(MapObject& building, FoxType foxType, const MapObject* ball,
                                                int costGem);

    static void MS_Start_Build_Factory_Server(const MapObject& factory, FoxType foxType);
    /// Gives the factory its next star if it has enough experience. Returns true if the factory has gained a star.
    static bool CheckRuinedFactoryStar(MapObject& factory);
    /// Reports that the work on a factory is finished. Grants glory for the first construction, and for a new star if
    /// `upgrade` is true.
    static void MS_Finish_Build_Factory_Server(MapObject& factory, bool upgrade, int costGem);
};
