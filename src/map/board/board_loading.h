#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "core/basics/point.h"
#include "engine/base/event.h"

class Task;
struct EntityAndMonsterDataCache;
struct EntityAndMonsterDataTempCache;
struct MapDataCache;
struct MapGridPurificationDataCache;

/// Builds the board from a saved map or a layout, over several frames.
class BoardLoading {
public:
    static constexpr int YIELD_THRESHOLD = 100;  ///< cells in one frame

    static constinit bool isInitialzeLoad;         ///< no map has been loaded in this run
    static constinit bool isMapInitializeLoading;  ///< also before the first map
    static constinit bool isLoginLoading;          ///< the game comes from the login screen
    static constinit int effectiveBlocksCount;     ///< cells of land, less those of locked areas

    /// At the end of every load, whichever map it was.
    static constinit Event<void()> Event_MapInitialzeLoadFinish;
    static constinit Event<void(int count, int total)> Event_LoadingMapContent;

    /// From the three caches, or without `isLoadCache` from the layout named `chapterIndex`.
    static void LoadMapInitialzeData(std::shared_ptr<EntityAndMonsterDataCache> temporaryDataCache, bool isLoadCache,
                                     std::shared_ptr<MapDataCache> mapDataCache,
                                     std::shared_ptr<MapGridPurificationDataCache> purificationDataCache,
                                     std::string_view chapterIndex);
    static void MapDataInfoInitialzeSetting(std::shared_ptr<MapDataCache> mapDataCache,
                                            std::shared_ptr<EntityAndMonsterDataTempCache> entityCacheData,
                                            std::shared_ptr<MapGridPurificationDataCache> purificationDataCache);
    static Task CreateMapGridInfo(std::shared_ptr<MapDataCache> layout,
                                  std::shared_ptr<EntityAndMonsterDataTempCache> savedObjects,
                                  std::shared_ptr<MapGridPurificationDataCache> purificationDataCache);
    /// Treats every saved object as new.
    static void MapObjectInitialize();

    // --- after the first load of a run
    static void CheckCanEnterGame();
    static void ContinueEnterGame();
    static void EnterGame();

    // --- shared with the load of a raid
    /// Runs it in place of any load that is under way; clearing the board stops it.
    static void StartLoadTask(Task task);
    static void StopLoadTask();
    /// Sizes the layers and fills the cell array with locked cells without land.
    static void CreateCells(int width, int height);
    /// Scatters small islands around the board.
    static void DecorateSurroundings();
    static std::vector<Point>& emptyGrid();  ///< places around the board that have no decoration
};
