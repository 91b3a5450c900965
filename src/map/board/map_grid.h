#pragma once

#include "config/row.h"
#include "core/point.h"
#include "engine/base/ref.h"

class MapObject;
struct DeadLandData;

enum class MapGridState : int { Locked = 0, UnlockButDead = 1, UnlockAndCured = 2 };

/// One cell of the board.
class MapGrid {
public:
    MapGridState Status() const { return status; }
    void SetStatus(MapGridState state) { status = state; }
    int CurPurificationValue() const { return curPurificationValue; }
    void SetCurPurificationValue(int value) { curPurificationValue = value; }
    /// What covers the cell, or null; creatures and floating objects never do.
    MapObject* Entity() const;
    void SetEntity(MapObject* object);
    /// Its turf; null where the map has no ground.
    MapObject* Vegetation() const;
    void SetVegetation(MapObject* object);

    Point point;
    RowPtr<DeadLandData> deadLandData;  ///< row of its purification level; none once it is cured
    int sealLockId = 0;                 ///< above 99 sealed, above 499 a high-end area
    Ref<MapObject> sealLock;            ///< the cover of a sealed cell

private:
    MapGridState status = MapGridState::Locked;
    int curPurificationValue = 0;
    Ref<MapObject> entity, vegetation;
};
