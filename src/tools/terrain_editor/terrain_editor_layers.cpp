// The part of `TerrainEditorUICtrl` that draws the cells, layer by layer.

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/debug.h"
#include "engine/scene/object.h"
#include "engine/text/label.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/panels/sealock_item.h"
#include "map/tilemap/scriptable_tile.h"
#include "map/tilemap/tile_map.h"
#include "map/tilemap/tile_scene_object_renderer.h"
#include "tools/terrain_editor/terrain_editor_ui_ctrl.h"

using Editor = TerrainEditorUICtrl;

namespace {
/// Gives a board object the material for dead land and colour changes, and returns it. Returns null for other objects.
MapObject* Dressed(SceneObject* object) {
    MapObject* piece = object ? object->Get<MapObject>() : nullptr;
    if (piece) MapMgr::MapMgr_createCallback(*piece);
    return piece;
}

void OnWallRendererTile(int, int, SceneObject* object) {
    Dressed(object);
}

void OnObjectRenderTile(int, int, SceneObject* object) {
    if (!object) return;
    MapObject* piece = object->Get<MapObject>();
    MapMgr::Response_PoolCreatPrefab(*piece);
    piece->SetIsEntity(true);
    piece->SetEnabled(false);  // the object is only displayed and must not act
}
}  // namespace

void Editor::BindLayers() {
    // The two seal tiles serve different views: `sealLockTile` is for the preview, and
    // `editingSealLockTile` shows the seal's number while editing. The handlers below must be in
    // place before tiles are drawn, because they finish the look of the new objects.
    wallTile = MapMgr::LoadTile("wallTile");
    vegetationTile = MapMgr::LoadTile("vegetationTile");
    vegetationMSTile = MapMgr::LoadTile("vegetationTileForMountainsSeas");
    sealLockTile = MapMgr::LoadTile("sealLockTile");
    editingSealLockTile = std::make_shared<SimpleTile>(TileTemplate("SealockItem"));
    wallRenderer->OnRenderTile.Add(OnWallRendererTile);
    objectRenderer->OnRenderTile.Add(OnObjectRenderTile);
    vegetationRenderer->OnRenderTile.Add(this, &Editor::OnVegetationRederTile);
    purificationRenderer->OnRenderTile.Add(this, &Editor::OnPurificationRederTile);
    sealLockRenderer->OnRenderTile.Add(this, &Editor::OnSealLockRederTile);
}

Editor::Tile Editor::MaskTile(int level) {
    // A null tile clears a cell, so level 0 means no mask.
    if (level == 0) return nullptr;
    // The tiles are made on first use and then shared by the cells of that level. Level 3, for
    // example, gets one tile named "purificationTile3".
    Tile& tile = maskTiles[level];
    if (!tile) {
        tile = std::make_shared<SimpleTile>(TileTemplate("DeadLandMask"));
        tile->SetName(Format("{0}{1}", PurificationName, level));
    }
    return tile;
}

MapObject* Editor::PieceAt(const TileSceneObjectRenderer& layer, Point cell) {
    const SceneObject* object = layer.GetTileSceneObject(cell);
    return object ? object->Get<MapObject>() : nullptr;
}

void Editor::OnVegetationRederTile(int x, int y, SceneObject* object) {
    MapObject* turf = Dressed(object);
    if (!turf) return;
    turf->SetIsVegetation(true);
    // The ID is read from `mapDataList`, so a cell's data must be written before its tile is set.
    // `CellAt` also needs the cell to exist in the list.
    turf->SetVegetationId(CellAt({x, y}).hasVegetation);
    ShowDeadOrCured(CellAt({x, y}));  // redrawing resets the look, and happens whenever a neighbour changes
}

void Editor::OnPurificationRederTile(int x, int y, SceneObject* object) {
    if (object) object->GetBelow<Label>(true)->SetText(std::to_string(CellAt({x, y}).purificationLevel));
}

void Editor::OnSealLockRederTile(int x, int y, SceneObject* object) {
    // Two kinds of tile arrive here. The preview's tile yields a `MapObject` and ends here, while
    // the editing tile yields a `SealockItem`, which gets the number and its normal colour below.
    if (MapObject* seal = Dressed(object)) return seal->SetIsSealLock(true);
    if (!object) return;
    object->Get<SealockItem>()->SetTextIndex(CellAt({x, y}).sealLockId);
    object->Get<SealockItem>()->SetInitColor();
}

void Editor::WithAllLayersShown(const std::function<void()>& change) {
    // Remembers which layers were hidden before any is shown, so that layers the designer had
    // visible stay visible afterwards.
    std::vector<Ref<TileMap>> hidden;
    for (const Ref<TileMap>& layer : AllLayers()) {
        if (!layer->Object().IsActive()) hidden.push_back(layer);
    }
    for (const Ref<TileMap>& layer : hidden) layer->Object().SetActive(true);
    change();
    for (const Ref<TileMap>& layer : hidden) layer->Object().SetActive(false);
}

void Editor::LoadMapObject() {
    WithAllLayersShown([this] { DrawCells(); });
}

void Editor::DrawCells() {
    for (const MapGridGameData& cell : mapDataList) {
        // Maps of the `MountainsSeas` type have no walls, so their terrain values are not drawn.
        if (cell.hasTerrain != 0 && editorType != EditorType::MountainsSeas)
            wallMap->SetTileAt(Point(cell.x, cell.y), wallTile);
    }
    for (const MapGridGameData& cell : mapDataList) {
        if (cell.hasVegetation == 1 && !TableDataMgr::GetSingleVegetationData(1))
            Debug::LogErrorFormat("有草皮的值不太对x:{0} y:{1} = {2}", cell.x, cell.y, cell.hasVegetation);
        if (cell.hasVegetation != 0) vegetationMap->SetTileAt(Point(cell.x, cell.y), GroundTile());
    }
    for (const MapGridGameData& cell : mapDataList) {
        // An object that reaches over the map's edge ends the drawing: the masks and seals below
        // are then not set, and `ShowLooks` is not scheduled. An unknown object ID is merely
        // logged and the loop goes on.
        if (cell.entityId != 0 && !LoadObjectOf(cell)) return;
    }
    for (const MapGridGameData& cell : mapDataList) {
        if (cell.purificationLevel != 0)
            purificationMap->SetTileAt(cell.x, cell.y, MaskTile(cell.purificationLevel), false);
        if (cell.sealLockId >= kFirstSeal) sealLockMap->SetTileAt(cell.x, cell.y, editingSealLockTile, false);
    }
    Later(1, &Editor::ShowLooks);
}

// Returns false only if the object reaches over the map's edge, which tells `DrawCells` to stop.
bool Editor::LoadObjectOf(const MapGridGameData& cell) {
    const Point anchor(cell.x, cell.y);
    const auto row = TableDataMgr::GetSingleMapObjectData(cell.entityId);
    if (!row) {
        Debug::LogErrorFormat("there is no object {0}", cell.entityId);
        return true;
    }
    // Must run before the tile is set. The anchor already has an object if an earlier one covers
    // it: a 2x2 object at (4,4) is linked to (5,4) too, so a second object placed at (5,4) is
    // logged, though still drawn. While copying, such overlaps are not logged.
    if (objectRenderer->GetTileSceneObject(anchor) && !IsCopy()) {
        Debug::LogErrorFormat("致命错误 -- 有重复的物品添加,排查下表的正确性：X:{0} Y:{1}的{2}", cell.x, cell.y,
                              cell.entityId);
    }
    objectMap->SetTileAt(cell.x, cell.y, MapMgr::ObjectTile(cell.entityId), false);
    LinkFootprint(anchor, *row);
    // Tests the corner farthest from the anchor. On a map 35 cells wide, a 2x2 object at x = 34
    // has its far corner at x = 35, which is outside.
    if (objectMap->IsInBounds(anchor + Point(row->area[0] - 1, row->area[1] - 1))) return true;
    Debug::LogErrorFormat("致命错误 -->>>> 这个物体是个NXN的  但是放在了地图边沿导致了地图越界X:{0} Y:{1} 的{2}",
                          cell.x, cell.y, cell.entityId);
    return false;
}

// Setting the tile draws the object at its anchor. This links the same object to the other cells
// of its area, so that a lookup on any of them finds it, as `RemoveObjectAt` needs. With an area
// of 2x3 at (4,7), x runs from 4 to 5 and y from 7 to 9. Cells outside the map are skipped.
void Editor::LinkFootprint(Point anchor, const MapObjectData& row) {
    SceneObject* object = objectRenderer->GetTileSceneObject(anchor);
    for (int x = anchor.x; x < anchor.x + row.area[0]; ++x) {
        for (int y = anchor.y; y < anchor.y + row.area[1]; ++y) {
            if (objectMap->IsInBounds(x, y)) objectRenderer->ChangeTileMap(x, y, object);
        }
    }
}

/// Removes the object on this cell from all cells that it covers.
void Editor::RemoveObjectAt(Point cell) {
    const SceneObject* object = objectRenderer->GetTileSceneObject(cell);
    // Cleared before the null check, because a cell can hold an ID without a drawn object, for
    // example when the ID has no row in the table.
    CellAt(cell).entityId = 0;
    if (!object) return;
    for (MapGridGameData& other : mapDataList) {
        if (objectRenderer->GetTileSceneObject(other.x, other.y) != object) continue;
        other.entityId = 0;
        // Covered cells without a tile of their own hold just the link from `LinkFootprint`, which
        // must be cut by hand. The tile is looked up before the next line removes it.
        if (!objectMap->GetTileAt(other.x, other.y)) objectRenderer->ChangeTileMap(other.x, other.y, nullptr);
        objectMap->SetTileAt(other.x, other.y, nullptr, false);
    }
}

void Editor::ShowLooks() {
    for (const MapGridGameData& cell : mapDataList) ShowDeadOrCured(cell);
    // `LoadEditor` shows every layer for loading, so the seals are hidden again here unless the
    // designer is working on them.
    if (layoutType != EditoryLayoutType::SealLock) sealLockMap->Object().SetActive(false);
}

void Editor::ShowDeadOrCured(const MapGridGameData& cell) {
    // Level 0 and a level without a row in the table both leave `dead` null, and the pieces are
    // then shown as cured.
    const auto dead =
        cell.purificationLevel != 0 ? TableDataMgr::GetSingleDeadLandData(cell.purificationLevel) : nullptr;
    const auto show = [&](MapObject* piece, bool keepsVegetationColor) {
        if (!piece) return;
        if (dead) return piece->DisplayAsUnlockButDead(dead.get(), keepsVegetationColor);
        piece->DisplayAsUnLockAndCured();
    };
    // An object that covers several cells is reached once for each of them, so the last of its
    // cells in `mapDataList` decides its look.
    show(PieceAt(*objectRenderer, {cell.x, cell.y}), false);
    show(PieceAt(*vegetationRenderer, {cell.x, cell.y}), cell.hasVegetation > 0);
}

void Editor::DistinguishSealLock(const std::string& id) {
    for (const MapGridGameData& cell : mapDataList) {
        const SceneObject* object = sealLockRenderer->GetTileSceneObject(cell.x, cell.y);
        auto* item = object ? object->Get<SealockItem>() : nullptr;
        if (!item) continue;
        // Compares the displayed text, so `id` must be written just as the item shows its number.
        // Items that do not match get their normal colour back, which also undoes an earlier
        // highlight.
        if (item->indexText->Text() == id) {
            item->SetSelectColor();
        } else {
            item->SetInitColor();
        }
    }
}
