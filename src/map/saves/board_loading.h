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
    static constexpr int YIELD_THRESHOLD = 100;  ///< maximum number of cells loaded in one frame

    static constinit bool isInitialzeLoad;         ///< true until the first map has loaded
    static constinit bool isMapInitializeLoading;  ///< false once a load has finished, until the next one begins
    static constinit bool isLoginLoading;          ///< true if the login screen shows the progress of this load
    /// number of cells with land, without locked areas that open for money, spent diamonds or a player level
    static constinit int effectiveBlocksCount;

    /// Raised at the end of every load, for all kinds of maps.
    static constinit Event<void()> Event_MapInitialzeLoadFinish;
    static constinit Event<void(int count, int total)> Event_LoadingMapContent;

    /// If `isLoadCache` is true, loads a saved map from the three cache parameters. Otherwise loads the layout named
    /// `chapterIndex`.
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
    /// Initialises every object on the board as a new one, without saved data.
    static void MapObjectInitialize();

    // --- entering the game after the first load
    static void CheckCanEnterGame();
    static void ContinueEnterGame();
    static void EnterGame();

    // --- also used to load the map of a raid
    /// Starts a load. Stops the previous one if it is still running.
    static void StartLoadTask(Task task);
    static void StopLoadTask();
    /// Resizes the layers and creates all cells, locked and without land.
    static void CreateCells(int width, int height);
    /// Scatters small islands around the board.
    static void DecorateSurroundings();
    static std::vector<Point>& emptyGrid();  ///< free places for decorations around the board
};
