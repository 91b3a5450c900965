#pragma once

#include <cstdint>

class MapObject;
enum class FoxType : int;

/// What building brings, and its reports. A building is repaired once; a ruined factory again and again.
class IslandBuildings {
public:
    static void MS_SendRepairBuildingStart_Server(const MapObject& building, FoxType foxType,
                                                  std::int64_t milliseconds);
    /// The building may be a miracle. Grants the reward of its row; the ball with an offer for one more may be null.
    static void MS_SendRepairBuildingEnd_Server(MapObject& building, FoxType foxType, const MapObject* ball,
                                                int costGem);

    static void MS_Start_Build_Factory_Server(const MapObject& factory, FoxType foxType);
    /// Gives it the next star if it has earned one, and says so.
    static bool CheckRuinedFactoryStar(MapObject& factory);
    /// Grants the glory of a first build or a new star.
    static void MS_Finish_Build_Factory_Server(MapObject& factory, bool upgrade, int costGem);
};
