/*
 * Stores the tiles of one layer, records edits and announces changes through events, which do the
 * drawing. `SetTileAt` appends the old and new tile to `CurrentEdit`. `BeginOperation` starts a
 * fresh set and `FinishOperation` hands it to the timeline, so edits recorded before
 * `BeginOperation` without a `FinishOperation` never reach the history. `Undo` and `Redo` write
 * the recorded tiles back without recording them again.
 */
#include "map/tilemap/tile_map.h"

#include <algorithm>

#include "engine/scene/register.h"
#include "map/tilemap/scriptable_tile.h"

template class RegisterClass<TileMap>;

void TileMap::Created() {
    UpdateIsoHalfValue();
    UpdateFreestyle();
    UpdateHexInnerRadius();
    UpdateHexCornerOffset();
    mapWidth = std::max(mapWidth, 1), mapHeight = std::max(mapHeight, 1);
    // The array starts at 25 by 25, so any other size that was set before this call needs a new,
    // empty one.
    if (map.ColumnCount() != mapWidth || map.Row() != mapHeight) map = {mapWidth, mapHeight};
}

// --- cells

const TilePtr& TileMap::GetTileAt(int x, int y) const {
    // The function returns a reference, so the empty result needs an object that outlives the
    // call.
    static constinit const TilePtr none;
    return IsInBounds(x, y) ? map.Item(x, y) : none;
}

bool TileMap::IsEdge(int x, int y) const {
    // Cells outside the map read as empty, so a cell on the map's border is an edge even if the
    // map is full.
    return std::ranges::any_of(Point::neighbour, [&](Point step) { return !GetTileAt(Point(x, y) + step); });
}

std::array<const ScriptableTile*, 9> TileMap::GetNeighbourTiles(int x, int y) const {
    std::array<const ScriptableTile*, 9> tiles{GetTileAt(x, y).get()};
    std::ranges::transform(Point::neighbour, tiles.begin() + 1,
                           [&](Point step) { return GetTileAt(Point(x, y) + step).get(); });
    return tiles;
}

std::vector<TilePtr> TileMap::GetAllTileTypes() const {
    std::vector<TilePtr> types;
    for (int x = 0; x < mapWidth; ++x) {
        for (int y = 0; y < mapHeight; ++y) {
            const TilePtr& tile = map.Item(x, y);
            if (tile && std::ranges::find(types, tile) == types.end()) types.push_back(tile);
        }
    }
    return types;
}

// --- edits

bool TileMap::StoreTileAt(Point point, TilePtr to) {
    if (!IsInBounds(point)) return false;
    map.Item(point.x, point.y) = std::move(to);
    return true;
}

bool TileMap::SetTileAt(int x, int y, TilePtr to, bool updateNeighbour) {
    if (!IsInBounds(x, y)) return false;
    // Must come before the store: it needs the old tile, and the next line moves from `to`.
    CurrentEdit->push_back({x, y, map.Item(x, y), to});
    map.Item(x, y) = std::move(to);
    UpdateTileAt(x, y);
    if (updateNeighbour) UpdateNeighbours(x, y, true);
    return true;
}

void TileMap::UpdateTilesAt(std::span<const Point> points) {
    for (const Point point : points) UpdateTileAt(point);
}

void TileMap::UpdateNeighbours(int x, int y, bool includeCorners) {
    const TilePtr own = GetTileAt(x, y);
    for (int dx = -1; dx <= 1; ++dx) {
        for (int dy = -1; dy <= 1; ++dy) {
            const TilePtr& other = GetTileAt(x + dx, y + dy);
            if (!other || (dx == 0 && dy == 0) || (!includeCorners && dx != 0 && dy != 0)) continue;
            const auto* autoTile = dynamic_cast<const AutoTile*>(other.get());
            // `own` is the tile stored now. After a cell was cleared it is null, so only auto
            // tiles in the mode `Everything` are redrawn.
            if (other == own || (autoTile && autoTile->mode == AutoTile::AutoTileMode::Everything)) {
                UpdateTileAt(x + dx, y + dy);
            }
        }
    }
}

void TileMap::UpdateType(const TilePtr& tile) {
    for (int x = 0; x < mapWidth; ++x) {
        for (int y = 0; y < mapHeight; ++y) {
            if (map.Item(x, y) == tile) UpdateTileAt(x, y);
        }
    }
}

void TileMap::ResizeMap(int width, int height, bool isAttachedObject) {
    if (width < 1 || height < 1 || (width == mapWidth && height == mapHeight)) return;
    // The new array and both sizes are in place before `OnResize` runs, so its listeners see a
    // consistent map.
    const ScriptableTile2DArray old = std::exchange(map, {width, height});
    mapWidth = width, mapHeight = height;
    OnResize(width, height);
    if (!isAttachedObject) return;
    for (int x = 0; x < old.ColumnCount(); ++x) {
        for (int y = 0; y < old.Row(); ++y) {
            // `SetTileAt` refuses cells outside the new size: from 4 by 4 to 3 by 3, the tiles
            // with x or y = 3 are lost. The tiles that are kept are recorded in `CurrentEdit`.
            if (old.Item(x, y)) SetTileAt(x, y, old.Item(x, y), true);
        }
    }
}

void TileMap::CompleteReset() {
    map = {mapWidth, mapHeight};
    // Old edits would bring back tiles that the reset has removed, so the history and the set
    // being recorded go too.
    timeline = {};
    CurrentEdit = std::make_shared<ChangeSet>();
    UpdateTileMap();
}

// --- history

void TileMap::BeginOperation() {
    CurrentOperation = true;
    CurrentEdit = std::make_shared<ChangeSet>();
}

void TileMap::FinishOperation() {
    CurrentOperation = false;
    timeline.PushChanges(CurrentEdit);
}

void TileMap::Undo() {
    // Go backwards, so that a cell that was edited twice gets its original tile back.
    const ChangeSet changes = timeline.Undo();
    for (auto change = changes.rbegin(); change != changes.rend(); ++change) {
        Restore(change->x, change->y, change->from);
    }
}

void TileMap::Redo() {
    // Goes forwards, so that a cell that was edited twice ends with its last tile.
    for (const ChangeElement& change : timeline.Redo()) Restore(change.x, change.y, change.to);
}

void TileMap::Restore(int x, int y, const TilePtr& tile) {
    // Uses `StoreTileAt` because `SetTileAt` would record the undo or redo as an edit of its own.
    if (!StoreTileAt({x, y}, tile)) return;  // skip the cell if the map has shrunk since the edit
    UpdateTileAt(x, y);
    UpdateNeighbours(x, y, true);
}
