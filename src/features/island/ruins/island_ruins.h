#pragma once

#include <cstdint>
#include <vector>

#include "config/row.h"
#include "core/basics/point.h"

class MapObject;
struct Article;
struct ObstacleData;
enum class FoxType : int;

/// Handles the stages in which ruins are cleared, the dead land around ruins, and treasure chests.
class IslandRuins {
public:
    // --- stages
    static std::vector<RowPtr<ObstacleData>> GetObstacleStages(int ruinId);
    /// Returns the next stage of a ruin that has completed `schedule` stages, or null after the last one.
    static RowPtr<ObstacleData> GetObstacleData(int ruinId, int schedule);
    static RowPtr<ObstacleData> GetNextStage(const MapObject& ruin);
    /// Picks the random rewards of a stage, and grants the glory for it.
    static std::vector<int> GetRuinOutPut(const ObstacleData& stage, int ruinId);
    static void MS_SendRepairRuinStart_Server(const MapObject& ruin, FoxType foxType, int strength,
                                              std::int64_t milliseconds);
    static void MS_SendRepairRuinEnd_Server(MapObject& ruin, int addExp, int costGem);

    // --- dead land
    /// Cures all dead cells that are connected to cured land, and adds them to the report that
    /// `MS_ReleaseStockStart_Server` has begun.
    static void CheckUnlockTerrainPurificationGrid(Point ruinCell);
    /// True if a path leads from the cell to cured land. Objects that cannot be dragged block the path.
    static bool StartFindAroundTile(Point point);
    /// Returns the ruins at the border of the dead land around a cell.
    static std::vector<MapObject*> StartFindRuinAroundTile(Point point);

    // --- chests
    static std::vector<Article> GetPossibleTreasure(int chestId);  ///< each object once, the rarest first
    static void OpenTreasureChest(MapObject& chest);
    static void MS_Open_Treasure_Box_Server(const MapObject& chest, const std::vector<MapObject*>& placed);
};
