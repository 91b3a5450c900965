#pragma once

#include <array>
#include <boost/describe/enum.hpp>
#include <memory>
#include <span>
#include <vector>

#include "core/basics/point.h"
#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "map/tilemap/tile_history.h"

/// The cells of a tile map, stored row by row. Does not check bounds.
class ScriptableTile2DArray {
public:
    ScriptableTile2DArray() = default;
    ScriptableTile2DArray(int width, int height)
        : tileArray(static_cast<std::size_t>(width * height)), height(height), width(width) {}

    TilePtr& Item(int x, int y) { return tileArray[static_cast<std::size_t>(x + y * width)]; }
    const TilePtr& Item(int x, int y) const { return tileArray[static_cast<std::size_t>(x + y * width)]; }
    int Row() const { return height; }
    int ColumnCount() const { return width; }

private:
    std::vector<TilePtr> tileArray;
    int height = 0, width = 0;
};

/// One layer of a map. Stores the tile of each cell, and converts between cells and world positions. It draws nothing
/// itself; renderers listen to its events.
class TileMap : public Component {
public:
    enum class Layout : int {
        CartesianCoordinate,
        IsometricDiamond,
        IsometricDiamondFreestyle,
        IsometricStaggered,
        Hexagonal
    };
    enum class HexOrientation : int { PointySideUp, FlatSideUp };

    Event<void(int x, int y)> OnUpdateTileAt;
    Event<void()> OnUpdateTileMap;
    Event<void(int width, int height)> OnResize;
    Event<void()> OnCompleteReset;  ///< tells the renderers to remove all drawn cells; not used at present

    int MapWidth() const { return mapWidth; }
    int MapHeight() const { return mapHeight; }
    float GridSize() const { return gridSize; }
    float IsoWidth() const { return isoWidth; }
    float IsoHeight() const { return isoHeight; }
    float XRotation() const { return xRotation; }
    float YRotation() const { return yRotation; }
    float OuterRadius() const { return outerRadius; }
    float InnerRadius() const { return innerRadius; }
    HexOrientation Orientation() const { return orientation; }
    const std::array<Vec2, 6>& HexCornersOffset() const { return hexCornersOffset; }
    Layout MapLayout() const { return mapLayout; }
    Vec2 FreestylePivot() const { return freestylePivot; }
    float FreestyleWidth() const { return freestyleWidth; }
    float FreestyleHeight() const { return freestyleHeight; }
    const ScriptableTile2DArray& Map() const { return map; }

    // --- cells; cells outside the map are empty
    bool IsInBounds(int x, int y) const { return x >= 0 && y >= 0 && x < mapWidth && y < mapHeight; }
    bool IsInBounds(Point point) const { return IsInBounds(point.x, point.y); }
    const TilePtr& GetTileAt(int x, int y) const;
    const TilePtr& GetTileAt(Point point) const { return GetTileAt(point.x, point.y); }
    const TilePtr& GetTileAt(Vec2 worldPosition) const { return GetTileAt(WorldPosition2Coordinate(worldPosition)); }
    /// Returns true if at least one of the eight neighbours is empty.
    bool IsEdge(int x, int y) const;
    bool IsEdge(Point point) const { return IsEdge(point.x, point.y); }
    /// Returns the cell's own tile, followed by its neighbours in the order of `Point::neighbour`.
    std::array<const ScriptableTile*, 9> GetNeighbourTiles(int x, int y) const;
    std::vector<TilePtr> GetAllTileTypes() const;

    // --- positions
    Vec3 Coordinate2LocalPosition(float x, float y) const;
    /// Returns the world position of a cell's origin, which is its lowest corner on isometric maps. Cells higher on the
    /// screen get a slightly greater depth.
    Vec3 Coordinate2WorldPosition(float x, float y) const;
    Vec3 Coordinate2WorldPosition(Point point) const;
    Vec2 World2CoordinateFloat(Vec3 worldPosition) const;
    Point WorldPosition2Coordinate(Vec3 worldPosition) const;  ///< rounds down

    // --- edits; the functions that store a tile return false outside the map
    bool SetTileAt(int x, int y, TilePtr to, bool updateNeighbour);
    /// The next four functions also redraw neighbours that have the same tile, or an `AutoTile` in the mode
    /// `Everything`. Redrawing a cell replaces its scene object.
    bool SetTileAt(Point point, TilePtr to) { return SetTileAt(point.x, point.y, std::move(to), true); }
    bool SetTileAt(Vec2 worldPosition, TilePtr to) {
        return SetTileAt(WorldPosition2Coordinate(worldPosition), std::move(to));
    }
    bool SetTileAndUpdateNeighbours(Point point, TilePtr to) { return SetTileAt(point, std::move(to)); }
    bool SetTileAndUpdateNeighbours(int x, int y, TilePtr to) { return SetTileAt(x, y, std::move(to), true); }
    /// Stores a tile without drawing it. To fill a whole map, store all tiles first, then call `UpdateTileAt` once per
    /// cell.
    bool StoreTileAt(Point point, TilePtr to);
    void UpdateTileAt(int x, int y) { OnUpdateTileAt(x, y); }
    void UpdateTileAt(Point point) { OnUpdateTileAt(point.x, point.y); }
    void UpdateTilesAt(std::span<const Point> points);
    void UpdateNeighbours(int x, int y, bool includeCorners);
    void UpdateType(const TilePtr& tile);
    void UpdateTileMap() { OnUpdateTileMap(); }
    /// Does nothing if the map already has this size. Otherwise removes all tiles or, if `isAttachedObject` is true,
    /// only those that no longer fit.
    void ResizeMap(int width, int height, bool isAttachedObject);
    void CompleteReset();

    // --- layout; all except the `Update` functions redraw the whole map
    void ResizeGrid(float gridSize);
    void ResizeIso(float isoWidth, float isoHeight);
    void ChangeFreestyleRotation(float xRotation, float yRotation);
    void ResizeHexGrid(float outerRadius);
    void ResizeHexOrientation(HexOrientation orientation);
    void ChangeLayout(Layout layout);
    void UpdateIsoHalfValue();
    void UpdateFreestyle();
    void UpdateHexInnerRadius();
    void UpdateHexCornerOffset();

    // --- history
    void BeginOperation();
    void FinishOperation();
    bool OperationInProgress() const { return CurrentOperation; }
    bool CanUndo() const { return timeline.CanUndo(); }
    bool CanRedo() const { return timeline.CanRedo(); }
    void Undo();
    void Redo();

    void Created() override;
    static constexpr int kOrder = -20;  ///< the map's hooks run before those of its renderers

    bool CurrentOperation = false;
    std::shared_ptr<ChangeSet> CurrentEdit = std::make_shared<ChangeSet>();

private:
    void Restore(int x, int y, const TilePtr& tile);
    void LayoutChanged();

    int mapWidth = 25, mapHeight = 25;
    float gridSize = 1;
    float xRotation = 30, sinX = 0, cosX = 0;
    float yRotation = 60, sinY = 0, cosY = 0;
    float isoWidth = 3, isoHeight = 1.5f, isoHalfWidth = 1.5f, isoHalfHeight = 0.75f;
    Vec2 freestylePivot;
    float freestyleWidth = 0, freestyleHeight = 0;
    float outerRadius = 0.5f;
    HexOrientation orientation = HexOrientation::PointySideUp;
    float innerRadius = 0;
    std::array<Vec2, 6> hexCornersOffset;
    ScriptableTile2DArray map{25, 25};
    Layout mapLayout = Layout::IsometricDiamond;
    Universal::TileMapping::Timeline timeline;

    BOOST_DESCRIBE_CLASS(TileMap, (Component),
                         (mapWidth, mapHeight, gridSize, xRotation, yRotation, isoWidth, isoHeight, outerRadius,
                          orientation, mapLayout),
                         (), ())

public:
    BOOST_DESCRIBE_NESTED_ENUM(Layout, CartesianCoordinate, IsometricDiamond, IsometricDiamondFreestyle,
                               IsometricStaggered, Hexagonal)
    BOOST_DESCRIBE_NESTED_ENUM(HexOrientation, PointySideUp, FlatSideUp)
};

/// The settings and cells of a tile map, independent of any scene.
struct TileMapContainer {
    int mapWidth = 25, mapHeight = 25;
    float gridSize = 1, isoWidth = 3, isoHeight = 1.5f, xRotation = 30, yRotation = 60, outerRadius = 0.5f;
    TileMap::HexOrientation orientation = TileMap::HexOrientation::PointySideUp;
    TileMap::Layout mapLayout = TileMap::Layout::IsometricDiamond;
    std::vector<TilePtr> map;
};
