#pragma once

#include <cstdint>

class MapObject;
enum class FoxType : int;

/// Reports construction work, and grants the rewards for it. A building is repaired once, a ruined factory again and
/// again.
class IslandBuildings {
public:
    static void MS_SendRepairBuildingStart_Server(const MapObject& building, FoxType foxType,
                                                  std::int64_t milliseconds);
    /// Reports that a building or a miracle is finished, and grants the reward of its row. `ball` is the new special
    /// offer for another building of this kind, or null.
    static void MS_SendRepairBuildingEnd_Server(MapObject& building, FoxType foxType, const MapObject* ball,
                                                int costGem);

    static void MS_Start_Build_Factory_Server(const MapObject& factory, FoxType foxType);
    /// Gives the factory its next star if it has enough experience. Returns true if the factory has gained a star.
    static bool CheckRuinedFactoryStar(MapObject& factory);
    /// Reports that the work on a factory is finished, and grants the glory for its first construction or for a new
    /// star.
    static void MS_Finish_Build_Factory_Server(MapObject& factory, bool upgrade, int costGem);
};
