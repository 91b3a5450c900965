#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string_view>

#include "config/row.h"
#include "core/basics/point.h"

class MapObject;
struct DeadLandData;

enum class MapGridState : int { Locked = 0, UnlockButDead = 1, UnlockAndCured = 2 };

/// One cell of the board: its state and the objects on its layers.
class MapGrid : public std::enable_shared_from_this<MapGrid> {
public:
    /// Called each time the state is set, even if it stays the same. Null until the cell has received its first state.
    void (*Event_GameRuningMapGridStatusChanged)(MapGrid& cell, MapGridState oldState, MapGridState newState) = nullptr;

    MapGridState Status() const { return status; }
    bool IsCured() const { return status == MapGridState::UnlockAndCured; }
    /// Changes the state, raises the event, saves the cell and updates the look of its objects.
    void SetStatus(MapGridState state);
    /// Like `SetStatus`, but changes neither the look of the objects nor `deadLandData`.
    void StoreStatus(MapGridState state);
    int CurPurificationValue() const { return curPurificationValue; }
    /// Sets the progress of the cell's purification. Cures the cell if the value reaches what its dead level requires.
    void SetCurPurificationValue(int value);

    MapObject* Wall() const { return wall; }
    void SetWall(MapObject* object) { wall = object; }
    MapObject* Entity() const { return entity; }
    void SetEntity(MapObject* object) { entity = object; }
    MapObject* Vegetation() const { return vegetation; }
    /// Sets the cell's turf, and applies `vegetationId` and `vegetationHue` to it.
    void SetVegetation(MapObject* object);

    /// Lowers turf and seal out of sight, or raises them again if `isActive`.
    void PlayMoveAnimationY(float time, bool isActive);
    static void DoAnimation(MapObject& obj, float endPosY, float time, std::string_view sortingLayer);

    Point point;
    MapGridState status = MapGridState::Locked;
    RowPtr<DeadLandData> deadLandData;  ///< the row of the cell's dead level; null once the cell is cured
    int entityId = 0;  ///< id of the last object created on this cell, even if the object has left since
    int vegetationHue = 0;
    int vegetationId = 0;
    int sealLockId = 0;  ///< id of the sealed area that contains the cell, or 0
    int curPurificationValue = 0;
    MapObject* wall = nullptr;        ///< the land below the turf
    MapObject* vegetation = nullptr;  ///< the turf; null if nothing can stand here
    MapObject* entity = nullptr;    ///< the object or bridge that covers the cell; never a creature or floating object
    MapObject* sealLock = nullptr;  ///< the cover of a sealed cell

private:
    /// Original heights of the turf [1] and the seal [2]; [0] is not used. Set when `PlayMoveAnimationY` first lowers
    /// them.
    std::optional<std::array<float, 3>> posArr;
};
