#pragma once

#include <memory>
#include <vector>

#include "core/array_2d.h"
#include "core/point.h"
#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/base/ordered_map.h"
#include "map/board/board_cells.h"
#include "map/board/board_geometry.h"
#include "map/board/board_host.h"
#include "map/board/board_island_unlock.h"
#include "map/board/board_layers.h"
#include "map/board/board_loading.h"
#include "map/board/board_placement.h"
#include "map/board/board_plunder.h"
#include "map/board/board_purification.h"
#include "map/board/board_registry.h"
#include "map/board/board_tips.h"
#include "map/board/board_unlock.h"
#include "map/merge/board_auto_merge.h"
#include "monsters/board_creatures.h"

class MapGrid;
class MapObject;
class ThrowItemAnimationPrefab;
template <class T>
class ComponentPool;

/// The board.
class MapMgr : public BoardHost,
               public BoardLoading,
               public BoardLayers,
               public BoardRegistry,
               public BoardCells,
               public BoardPlacement,
               public BoardGeometry,
               public BoardTips,
               public BoardPurification,
               public BoardUnlock,
               public BoardIslandUnlock,
               public BoardPlunder,
               public BoardAutoMerge,
               public BoardCreatures {
public:
    /// At the end of every load, whichever map it was.
    static constinit Event<void()> Event_MapInitialzeLoadFinish;

    static void ClearAllMapData();
    /// Stops the purification powers that are on their way.
    static void ClearPurificationList();
    /// Takes an object off the board for good. The caller tells the server.
    static void RemoveMapObjectEntity(MapObject& entity);
    static void UnlockHighEndArea(int areaId);
    /// Empty before the first map and between two of them.
    static Array2D<std::shared_ptr<MapGrid>>& MapGrids();
    /// What stands on the board and is saved, by id and in the order of placing.
    static OrderedMap<int, std::vector<MapObject*>>& entityMapObjectDic();
    static constinit bool isMapInitializeLoading;  ///< also before the first map
    static constinit bool isMapClearing;
    static constinit bool isLoginLoading;  ///< the game comes from the login screen

    /// The dead cells nearest to a point, at most three.
    static std::vector<std::shared_ptr<MapGrid>> GetUnLockButDeadMapGrids(Point point);
    static Vec3 GetWorldPosByPoint(Point point);
    static Vec3 GetWorldPosByPointCenter(Point point);
    static ComponentPool<ThrowItemAnimationPrefab>& throwItemAnimationPrefab();
    /// The middle of an object as the player sees it, for effects and tips.
    static Vec3 GetSpatialPostion(const MapObject& mapObject);
    /// Any enemy creature, or null.
    static MapObject* GetEnemyInstance();
};
