#pragma once

#include <cstdint>

class MapObject;
enum class FoxType : int;

/// Grants the rewards for construction work, and reports it. A building is repaired once, a ruined factory again and
/// again.
class IslandBuildings {
public:
    static void MS_SendRepairBuildingStart_Server(const MapObject& building, FoxType foxType,
                                                  std::int64_t milliseconds);
    /// Also grants the reward of the building's row. The building may be a miracle. `ball` is the new special offer for
    /// another building of this kind, or null.
    static void MS_SendRepairBuildingEnd_Server(MapObject& building, FoxType foxType, const MapObject* ball,
                                                int costGem);

    static void MS_Start_Build_Factory_Server(const MapObject& factory, FoxType foxType);
    /// Gives the factory its next star if it has enough experience. Returns true if so.
    static bool CheckRuinedFactoryStar(MapObject& factory);
    /// Also grants the glory for the first construction or for a new star.
    static void MS_Finish_Build_Factory_Server(MapObject& factory, bool upgrade, int costGem);
};
