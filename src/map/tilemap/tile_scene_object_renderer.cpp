/*
 * Keeps the drawn object of each cell in a flat array and replaces it when the cell's tile
 * changes. UpdateTileAt removes the old object, Draw clones the template or takes an object from a
 * handler, and OnRenderTile reports the result. The drawing order works in two steps:
 * CheckSoringOrderTag saves the original values in tags, then ReOrder adds the cell's share to
 * them. Nodes without a tag are left alone by ReOrder.
 */
#include "map/tilemap/tile_scene_object_renderer.h"

#include "engine/draw/layers.h"
#include "engine/draw/sprite.h"
#include "engine/scene/register.h"
#include "map/tilemap/i_tile_index_setter.h"
#include "map/tilemap/scriptable_tile.h"
#include "map/tilemap/tile_map.h"
#include "ui/windows/sorting_order_tag.h"

template class RegisterClass<TileSceneObjectRenderer>;

namespace {
/// Visits an object and all of its descendants, including inactive ones.
template <class Visit>
void ForEachNode(SceneObject& object, const Visit& visit) {
    visit(object);
    for (SceneObject* child : object.Children()) ForEachNode(*child, visit);
}
}  // namespace

Ref<SceneObject>* TileSceneObjectRenderer::Slot(int x, int y) {
    if (!tileMap->IsInBounds(x, y)) return nullptr;
    // Cells are stored row by row: with a map width of 10, cell (3, 2) has index 23. The size is
    // checked as well, because the map's dimensions may differ from those of the last Resize.
    const auto index = static_cast<std::size_t>(x + y * tileMap->MapWidth());
    return index < sceneObjectMap.size() ? &sceneObjectMap[index] : nullptr;
}

SceneObject* TileSceneObjectRenderer::GetTileSceneObject(int x, int y) const {
    const Ref<SceneObject>* slot = const_cast<TileSceneObjectRenderer*>(this)->Slot(x, y);
    return slot ? slot->Get() : nullptr;
}

// The object that was in the slot is neither destroyed nor reported, so the caller must take care
// of it. The new one keeps its place in the world.
void TileSceneObjectRenderer::ChangeTileMap(int x, int y, SceneObject* object) {
    Ref<SceneObject>* slot = Slot(x, y);
    if (!slot) return;
    *slot = object;
    if (object) object->SetParent(parent.Get(), Keep::World);
}

void TileSceneObjectRenderer::Resize(int width, int height) {
    const auto count = static_cast<std::size_t>(width * height);
    // TurnedOn calls this each time, so an unchanged count must leave the existing objects in
    // place.
    if (count == sceneObjectMap.size()) return;
    ClearChildren();
    sceneObjectMap.assign(count, nullptr);
}

void TileSceneObjectRenderer::CompleteReset() {
    for (Ref<SceneObject>& slot : sceneObjectMap) {
        // The slot is emptied before its object is destroyed. OverrideDestoryInstance is not
        // raised here, so these objects are destroyed even if a handler takes them back elsewhere.
        if (SceneObject* object = std::exchange(slot, nullptr).Get()) object->DestroyNow();
    }
}

void TileSceneObjectRenderer::FirstStep() {
    // drawing again would replace objects that are already in use
    if (!hasDrawn) RefreshMap();
}

void TileSceneObjectRenderer::UpdateTileAt(int x, int y) {
    Ref<SceneObject>* slot = Slot(x, y);
    if (!slot) return;
    if (SceneObject* old = slot->Get()) {
        // With a handler, the object's fate is up to that handler, and nothing is destroyed here.
        // Either way the slot is emptied before Draw, which may leave it so.
        if (OverrideDestoryInstance.HasHandlers()) {
            OverrideDestoryInstance(x, y, *old);
        } else {
            old->DestroyNow();
        }
        *slot = nullptr;
    }
    OnRenderTile(x, y, Draw(x, y));
}

SceneObject* TileSceneObjectRenderer::Draw(int x, int y) {
    const TilePtr tile = tileMap->GetTileAt(x, y);
    SceneObject* pattern = tile ? tile->GetTile(tileMap.Get(), {x, y}) : nullptr;
    if (!pattern) return nullptr;
    const std::optional<SceneObject*> given = OverrideCreateInstance(x, y, *pattern);
    // Without a result from a handler the template is cloned. A handler that returns null leaves
    // the cell empty.
    SceneObject* object = given ? *given : &pattern->Clone(parent.Get());
    if (!object) return nullptr;
    hasDrawn = true;

    if (auto* setter = object->Get<ITileIndexSetter>()) setter->SetTileIndex(tile->GetTileIndex(tileMap.Get(), {x, y}));
    // The tags must be made before the object is moved, because they save its own z position, and
    // before ReOrder, which needs them.
    CheckSoringOrderTag(*object);
    object->SetName(NameOfCellObject({x, y}, pattern->Name()));
    object->SetParent(parent.Get(), Keep::Local);
    *Slot(x, y) = object;
    const Vec2 cell(Point(x, y));
    object->SetLocalPosition(tileMap->Coordinate2LocalPosition(cell.x, cell.y) + PivotShift(*object));
    // This follows SetLocalPosition because with ZDepth it sets the z of the root object, which
    // the position would otherwise overwrite.
    ReOrder(cell.x, cell.y, *object);
    return object;
}

std::string TileSceneObjectRenderer::NameOfCellObject(Point cell, std::string_view kind) {
    return ('[' + std::to_string(cell.x) + ',' + std::to_string(cell.y) + "]_").append(kind);
}

// --- drawing order

void TileSceneObjectRenderer::CheckSoringOrderTag(SceneObject& object) const {
    if (sortingMethod == SortingMethod::None) return;
    ForEachNode(object, [this](SceneObject& node) {
        // An existing tag is kept, so an object that is drawn again does not save an order that
        // ReOrder has already changed.
        if (node.Get<SortingOrderTag>() || node.Get<SortingOrderTagImmune>()) return;
        // skip UI elements, or they would be drawn behind the object's picture
        if (node.GetRectangle()) return;
        // With ZDepth the part stays null, and the tag saves only the z position. With
        // SortingLayer a node that draws nothing gets no tag.
        const Drawable* part = sortingMethod == SortingMethod::SortingLayer ? node.Get<Drawable>() : nullptr;
        if (!part && sortingMethod == SortingMethod::SortingLayer) return;
        auto& tag = node.Add<SortingOrderTag>();
        tag.zOrder = node.LocalPosition().z;
        if (!part) return;
        tag.sortingOrder = part->SortingOrder();
        tag.sortingLayerName = SortingLayers().Name(sortingLayer);
    });
}

void TileSceneObjectRenderer::ReOrder(float x, float y, SceneObject& object) {
    if (sortingMethod == SortingMethod::None) return;
    // Higher x and y give a lower order: with orderDelta 10 and orderInLayer 0, cell (2, 3) gives
    // -50. Fractions are cut off, so an object in motion changes its order only at whole
    // coordinates.
    const int order = orderDelta * (orderInLayer - static_cast<int>(x) - static_cast<int>(y));
    const bool isHeard = OverrideReOrder.HasHandlers();
    ForEachNode(object, [&](SceneObject& node) {
        auto* tag = node.Get<SortingOrderTag>();
        if (!tag) return;
        if (sortingMethod == SortingMethod::ZDepth) return node.SetLocalZ(tag->zOrder + GetSortingOrderValue(x, y));
        auto* part = node.Get<Drawable>();
        if (!part) return;
        // The share is added to the saved order, not the current one, so repeated calls do not add
        // up. A saved order of 1 at cell (2, 3) becomes -49.
        part->SetSorting(SortingLayers().Known(tag->sortingLayerName), tag->sortingOrder + order);
        if (isHeard) OverrideReOrder(x, y, *tag, *part);
    });
}

// Moves the sprites to another layer without touching the tags, so that a later ReOrder can bring
// them back.
void TileSceneObjectRenderer::SetSortingMethodOrder(SceneObject& object, std::string_view layerName) const {
    if (sortingMethod != SortingMethod::SortingLayer) return;
    ForEachNode(object, [&](SceneObject& node) {
        // skip this node: its original layer was not saved, so `ReOrder` could not restore it
        if (node.Get<SortingOrderTagImmune>()) return;
        if (auto* sprite = node.Get<Sprite>()) sprite->SetSortingLayer(layerName);
    });
}

float TileSceneObjectRenderer::GetSortingOrderValue(float x, float y) const {
    if (sortingMethod == SortingMethod::SortingLayer) {
        return static_cast<float>(orderDelta) * (static_cast<float>(orderInLayer) - x - y);
    }
    // Each cell has its own depth, counted row by row: with zDepthDelta 0.1 and a map width of 10,
    // cell (3, 2) gives 2.3.
    return zDepthDelta * (x + y * static_cast<float>(tileMap->MapWidth()));
}
