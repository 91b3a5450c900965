#pragma once

#include <memory>
#include <vector>

#include "core/point.h"
#include "engine/base/event.h"
#include "engine/base/math.h"

class MapGrid;
class MapObject;

/// The board.
class MapMgr {
public:
    /// At the end of every load, whichever map it was.
    static constinit Event<void()> Event_MapInitialzeLoadFinish;

    static void ClearAllMapData();
    /// Stops the purification powers that are on their way.
    static void ClearPurificationList();
    static void UnlockHighEndArea(int areaId);

    /// The dead cells nearest to a point, at most three.
    static std::vector<std::shared_ptr<MapGrid>> GetUnLockButDeadMapGrids(Point point);
    static Vec3 GetWorldPosByPoint(Point point);
    static Vec3 GetWorldPosByPointCenter(Point point);
    static constinit bool isMapInitializeLoading;  ///< the cells of a map are being made
    /// Any enemy creature, or null.
    static MapObject* GetEnemyInstance();
};
