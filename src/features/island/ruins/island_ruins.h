#pragma once

#include <cstdint>
#include <vector>

#include "config/row.h"
#include "core/basics/point.h"

class MapObject;
struct Article;
struct ObstacleData;
enum class FoxType : int;

/// Ruins and their stages, the dead land that they hold back, and treasure chests.
class IslandRuins {
public:
    // --- stages
    static std::vector<RowPtr<ObstacleData>> GetObstacleStages(int ruinId);
    static RowPtr<ObstacleData> GetObstacleData(int ruinId, int schedule);  ///< the stage after so many, or none
    static RowPtr<ObstacleData> GetNextStage(const MapObject& ruin);
    /// Draws what a stage yields, and grants its glory.
    static std::vector<int> GetRuinOutPut(const ObstacleData& stage, int ruinId);
    static void MS_SendRepairRuinStart_Server(const MapObject& ruin, FoxType foxType, int strength,
                                              std::int64_t milliseconds);
    static void MS_SendRepairRuinEnd_Server(MapObject& ruin, int addExp, int costGem);

    // --- dead land
    /// Cures every dead cell of the board that has a way to living land, and lists it in the open release report.
    static void CheckUnlockTerrainPurificationGrid(Point ruinCell);
    static bool StartFindAroundTile(Point point);  ///< whether it has such a way
    /// The ruins that border on the dead land around a cell.
    static std::vector<MapObject*> StartFindRuinAroundTile(Point point);

    // --- chests
    static std::vector<Article> GetPossibleTreasure(int chestId);  ///< one of each, the rarest first
    static void OpenTreasureChest(MapObject& chest);
    static void MS_Open_Treasure_Box_Server(const MapObject& chest, const std::vector<MapObject*>& placed);
};
