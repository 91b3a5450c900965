#pragma once

#include "config/row.h"
#include "core/basics/point.h"
#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "map/board/map_grid_list.h"
#include "map/tilemap/i_tile_index_setter.h"

struct VegetationData;

/// Base class of everything on the board. Stores the cells that the item covers, and its kind: turf, seal, bridge or
/// object.
class MapItem : public Component, public ITileIndexSetter {
public:
    Event<void()> Event_StaticPosRefresh;

    /// The anchor: the covered cell with the lowest x and y.
    Point StaticPos() const { return staticPos; }
    void SetStaticPos(Point point);
    /// The cells that the object covers, the anchor first; empty for floating objects. While the object is lifted off
    /// the board, the list still contains its old cells.
    MapGridList& StaticMapGridList() { return staticMapGridList; }
    const MapGridList& StaticMapGridList() const { return staticMapGridList; }
    /// Returns the cell below the object's current position.
    Point InstantPos() const;
    /// True if the object stands on cells and all of them are cured.
    bool IsPurified() const { return !staticMapGridList.empty() && IsTrophyBallPurified(); }
    /// Like `IsPurified`, but also true for floating objects.
    bool IsTrophyBallPurified() const;

    // --- turf; setting the vegetation also changes the pictures
    int VegetationId() const { return role.vegetationId; }
    void SetVegetationId(int id);
    const RowPtr<::VegetationData>& VegetationData() const { return role.vegetationData; }
    void SetVegetationData(RowPtr<::VegetationData> row);
    int Hue() const { return role.hue; }
    void SetHue(int value) { role.hue = value; }

    bool IsEntity() const { return role.isEntity; }
    void SetIsEntity(bool value) { role.isEntity = value; }
    bool IsSealLock() const { return role.isSealLock; }
    void SetIsSealLock(bool value) { role.isSealLock = value; }
    bool IsVegetation() const { return role.isVegetation; }
    void SetIsVegetation(bool value) { role.isVegetation = value; }
    bool IsBridge() const { return role.isBridge; }
    void SetIsBridge(bool value) { role.isBridge = value; }

    void SetTileIndex(int /*tileIndex*/) override {}

    /// Clears what the item was on the board. Its cells remain, because callers still ask where it stood.
    void PutAway();

    BOOST_DESCRIBE_CLASS(MapItem, (Component), (), (), ())

private:
    /// What the item is on the board.
    struct Role {
        int hue = 0;
        bool isBridge = false, isVegetation = false, isEntity = false, isSealLock = false;
        int vegetationId = 0;
        RowPtr<::VegetationData> vegetationData;
    };
    Role role;
    MapGridList staticMapGridList;
    Point staticPos;
};
