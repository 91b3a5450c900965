#pragma once

#include <cstdint>
#include <vector>

#include "config/row.h"
#include "core/basics/point.h"

class MapObject;
struct Article;
struct ObstacleData;
enum class FoxType : int;

/// Ruins and their stages, the dead land that they block, and treasure chests.
class IslandRuins {
public:
    // --- stages
    static std::vector<RowPtr<ObstacleData>> GetObstacleStages(int ruinId);
    /// Returns the stage that follows after `schedule` completed ones, or null.
    static RowPtr<ObstacleData> GetObstacleData(int ruinId, int schedule);
    static RowPtr<ObstacleData> GetNextStage(const MapObject& ruin);
    /// Picks the random rewards of a stage, and grants its glory.
    static std::vector<int> GetRuinOutPut(const ObstacleData& stage, int ruinId);
    static void MS_SendRepairRuinStart_Server(const MapObject& ruin, FoxType foxType, int strength,
                                              std::int64_t milliseconds);
    static void MS_SendRepairRuinEnd_Server(MapObject& ruin, int addExp, int costGem);

    // --- dead land
    /// Cures all dead cells that are connected to living land, and adds them to the release report (see `IslandStock`).
    static void CheckUnlockTerrainPurificationGrid(Point ruinCell);
    static bool StartFindAroundTile(Point point);  ///< true if the cell is connected to living land
    /// The ruins that border on the dead land around a cell.
    static std::vector<MapObject*> StartFindRuinAroundTile(Point point);

    // --- chests
    static std::vector<Article> GetPossibleTreasure(int chestId);  ///< each object once, the rarest first
    static void OpenTreasureChest(MapObject& chest);
    static void MS_Open_Treasure_Box_Server(const MapObject& chest, const std::vector<MapObject*>& placed);
};
