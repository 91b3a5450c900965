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

/// One cell of the board: its state and what stands on its layers.
class MapGrid : public std::enable_shared_from_this<MapGrid> {
public:
    /// Bound after the cell has its first state; called also when the state stays the same.
    void (*Event_GameRuningMapGridStatusChanged)(MapGrid& cell, MapGridState oldState, MapGridState newState) = nullptr;

    MapGridState Status() const { return status; }
    bool IsCured() const { return status == MapGridState::UnlockAndCured; }
    /// Changes, announces and saves the state, and gives the cell's objects the look of it.
    void SetStatus(MapGridState state);
    /// Changes, announces and saves the state, but leaves the cell's objects their look.
    void StoreStatus(MapGridState state);
    int CurPurificationValue() const { return curPurificationValue; }
    /// Cures the cell when the count reaches what its level needs.
    void SetCurPurificationValue(int value);

    MapObject* Wall() const { return wall; }
    void SetWall(MapObject* object) { wall = object; }
    MapObject* Entity() const { return entity; }
    void SetEntity(MapObject* object) { entity = object; }
    MapObject* Vegetation() const { return vegetation; }
    /// The piece takes the cell's kind of turf.
    void SetVegetation(MapObject* object);

    /// Lowers turf and seal out of sight, or raises them again.
    void PlayMoveAnimationY(float time, bool isActive);
    static void DoAnimation(MapObject& obj, float endPosY, float time, std::string_view sortingLayer);

    Point point;
    MapGridState status = MapGridState::Locked;
    RowPtr<DeadLandData> deadLandData;  ///< row of its purification level; none once it is cured
    int entityId = 0;                   ///< of what was first put here; it may have moved since
    int vegetationHue = 0;
    int vegetationId = 0;
    int sealLockId = 0;  ///< above 99 sealed, above 499 a high-end area
    int curPurificationValue = 0;
    MapObject* wall = nullptr;        ///< its piece of land
    MapObject* vegetation = nullptr;  ///< its turf; null where nothing can stand
    MapObject* entity = nullptr;      ///< what covers it; creatures and floating objects never do
    MapObject* sealLock = nullptr;    ///< the cover of a sealed cell

private:
    std::optional<std::array<float, 3>> posArr;  ///< heights before the first lowering
};
