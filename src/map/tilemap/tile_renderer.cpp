/*
 * Ties a renderer to the events of its map and keeps the content object under which cells are
 * drawn. TurnedOn finds the map, matches its size and subscribes; TurnedOff removes the same
 * handlers. RefreshMap has the derived class redraw cell by cell, and PivotShift gives it the
 * offset that lines a picture up with its cell.
 */
#include "map/tilemap/tile_renderer.h"

#include "engine/draw/sprite.h"
#include "engine/scene/register.h"
#include "map/tilemap/tile_map.h"

template class RegisterClass<TileRenderer>;

namespace {
constexpr std::string_view kContentName = "TileRenderer";

Vec2 PivotOfPicture(const SceneObject& object) {
    // Sprites without a picture are passed over. If no sprite has one, the centre is assumed.
    for (const Sprite* sprite : object.GetAllBelow<Sprite>(true)) {
        if (sprite->GetPicture()) return sprite->GetPicture()->Pivot();
    }
    return {0.5f, 0.5f};
}

struct CellBox {
    Vec2 pivot, size;
};
CellBox BoxOfCell(const TileMap& map) {
    const float across = 2 * map.InnerRadius(), along = 2 * map.OuterRadius();
    switch (map.MapLayout()) {
        case TileMap::Layout::CartesianCoordinate:
            return {{0, 0}, {map.GridSize(), map.GridSize()}};
        case TileMap::Layout::Hexagonal:
            // A hexagon measures twice the outer radius from corner to corner and twice the inner
            // radius from side to side, so turning it swaps width and height.
            if (map.Orientation() == TileMap::HexOrientation::PointySideUp) return {{0.5f, 0.5f}, {across, along}};
            return {{0.5f, 0.5f}, {along, across}};
        case TileMap::Layout::IsometricDiamondFreestyle:
            return {map.FreestylePivot(), {map.FreestyleWidth(), map.FreestyleHeight()}};
        default:
            return {{0.5f, 0}, {map.IsoWidth(), map.IsoHeight()}};
    }
}
}  // namespace

void TileRenderer::FindParts() {
    if (!tileMap) tileMap = Object().Get<TileMap>();
    if (!parent) parent = Object().Child(kContentName);
    if (!parent) parent = &SceneObject::Create(kContentName, &Object());
    parent->SetLocalPosition(parentOffset);
}

void TileRenderer::SetUp() {
    FindParts();
    color = {1, 1, 1, 1};
    // Resize must come first: a derived class may store one entry per cell, and it cannot draw a
    // cell that has no entry.
    Resize(tileMap->MapWidth(), tileMap->MapHeight());
    RefreshMap();
}

void TileRenderer::TurnedOn() {
    FindParts();
    Resize(tileMap->MapWidth(), tileMap->MapHeight());
    tileMap->OnUpdateTileAt.Add(this, &TileRenderer::UpdateTileAt);
    tileMap->OnUpdateTileMap.Add(this, &TileRenderer::RefreshMap);
    tileMap->OnResize.Add(this, &TileRenderer::Resize);
    tileMap->OnCompleteReset.Add(this, &TileRenderer::CompleteReset);
}

void TileRenderer::TurnedOff() {
    if (!tileMap) return;
    tileMap->OnUpdateTileAt.RemoveOwner(this);
    tileMap->OnUpdateTileMap.RemoveOwner(this);
    tileMap->OnResize.RemoveOwner(this);
    tileMap->OnCompleteReset.RemoveOwner(this);
}

void TileRenderer::FirstStep() {
    RefreshMap();
}

void TileRenderer::Destroyed() {
    ClearChildren();
}

void TileRenderer::RefreshMap() {
    for (int x = 0; x < tileMap->MapWidth(); ++x) {
        for (int y = 0; y < tileMap->MapHeight(); ++y) UpdateTileAt(x, y);
    }
    SetParentOffset(parentOffset);
}

void TileRenderer::SetParentOffset(Vec3 offset) {
    parentOffset = offset;
    if (parent) parent->SetLocalPosition(offset);
}

void TileRenderer::ClearChildren() {
    // Looks for the content object but does not create one, because Destroyed also comes through
    // here.
    if (!parent) parent = Object().Child(kContentName);
    if (!parent) return;
    for (SceneObject* child : parent->Children()) child->Destroy();
}

Vec3 TileRenderer::PivotShift(const SceneObject& object) const {
    if (!autoPivot) return {};
    const CellBox box = BoxOfCell(*tileMap);
    // Pivots are fractions of a size. A picture with pivot (0.5, 0.5) in a Cartesian cell of size
    // 2 moves by (1, 1); in an isometric cell 2 wide and 1 high, whose pivot is (0.5, 0), it moves
    // by (0, 0.5).
    const Vec2 shift = PivotOfPicture(object) - box.pivot;
    return {shift.x * box.size.x, shift.y * box.size.y};
}
