// The part of `TerrainEditorUICtrl` that paints, erases and moves cells.

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/debug.h"
#include "engine/draw/camera.h"
#include "engine/draw/sprite.h"
#include "engine/input/keys.h"
#include "engine/input/pointer.h"
#include "engine/text/label.h"
#include "engine/ui/hit.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/panels/sealock_item.h"
#include "map/tilemap/map_util.h"
#include "map/tilemap/tile_map.h"
#include "map/tilemap/tile_scene_object_renderer.h"
#include "tools/terrain_editor/palettes.h"
#include "tools/terrain_editor/terrain_editor_ui_ctrl.h"

using Editor = TerrainEditorUICtrl;
using Layout = EditoryLayoutType;

namespace {
// Makes a remembered cell count as forgotten, so that the next cell on the map is treated as new.
constexpr Point kNoCell{-1, -1};

// Id 0 means that the cell has no object. An id without a row in the table gives an error text, as
// there are no names to read. The two functions below treat dead land and seals the same way.
std::string EntityLine(int id) {
    if (id == 0) return "物体: 没有物体";
    const auto row = TableDataMgr::GetSingleMapObjectData(id);
    if (!row) return "这里有一个致命错误----格子上的物品不存在表里";
    return Format("物体: {0}->{1}->{2}", id, std::string_view(row->standbyName), std::string_view(row->currentName));
}

std::string DeadLandLine(int level) {
    if (level == 0) return "死地: 没有死地";
    const auto row = TableDataMgr::GetSingleDeadLandData(level);
    return row ? Format("死地: {0} (净化所需:{1})", level, row->pureNeed1)
               : "这里有一个致命错误----格子上的死地ID不存在表里";
}

std::string SealLine(int id) {
    if (id == 0) return "锁定: 没有锁定";
    const auto row = TableDataMgr::GetSingleMapUnlockData(id);
    return row ? Format("锁定: {0}(局龙之力:{1})", id, row->count) : "这里有一个致命错误----格子上的锁定ID不存在表里";
}
}  // namespace

// The cell may lie outside the map, so check IsInBounds before passing it to CellAt.
Point Editor::CellUnderMouse() const {
    return vegetationMap->WorldPosition2Coordinate(
        CameraGestureMgr::Instance()->gameCamera->ScreenToWorld(PrimaryPointer::Position()));
}

// Handles hovering and single clicks: moves the cursor, fills the readout, then paints or moves
// the cell. Box selection is left entirely to DragStart, Drag and DragEnd.
void Editor::FollowMouse() {
    if (FirstWindowHit(PrimaryPointer::Position()).object) return;
    if (brushStyle == BrushStyle::BoxUp) {
        isChangePoint = false;
        return;
    }
    const bool isLeft = PrimaryPointer::WasPressed(), isRight = Keys::WasPressed(Key::RightMouseButton);
    if (isLeft || isRight) lastGridPoint = kNoCell;
    const Point cell = CellUnderMouse();
    // Holds the cell that a click or drag has already dealt with. Nothing more happens here until
    // the mouse is over another cell or the field is reset.
    if (cell == lineGridPoint) return;
    lineGridPoint = kNoCell;
    cursor->SetPosition(vegetationMap->Coordinate2WorldPosition(cell) + Vec3(0, 0.75f));
    const bool isOnMap = !mapDataList.empty() && vegetationMap->IsInBounds(cell);
    if (isOnMap) WriteReadout(CellAt(cell));

    if (!isLeft && !isRight) return;
    isChangePoint = true;
    lineGridPoint = cell;
    clickIsRmove = isRight;
    if (!currentSelectTileMap) return;
    if (IsEditor()) {
        lastGridPoint = cell;  // so that a drag does not paint this cell again
        GetRegion(cell);
        BrushTile();
    } else if (IsCopy() && isLeft && isOnMap) {
        MoveStep(cell);
    }
}

void Editor::WriteReadout(const MapGridGameData& cell) {
    mousePosText->SetText(Format("坐标: {0},{1}", cell.x, cell.y));
    terrainText->SetText(cell.hasTerrain != 0 ? Format("地形: {0}", cell.hasTerrain) : "地形: 没有地形");
    entityText->SetText(EntityLine(cell.entityId));
    deadText->SetText(DeadLandLine(cell.purificationLevel));
    lockText->SetText(SealLine(cell.sealLockId));
    if (cell.hasVegetation == 0) return vegetationText->SetText("草地: 没有草地");
    // The three colour values are read from the sprite as drawn, not from the cell's record.
    const SceneObject* turf = vegetationRenderer->GetTileSceneObject(cell.x, cell.y);
    const Sprite* sprite = turf ? turf->GetBelow<Sprite>() : nullptr;
    if (!sprite) return;
    vegetationText->SetText(Format("草地: {0} 色:{1}饱:{2}亮:{3}", cell.hasVegetation, sprite->GetValue("_Hue").x,
                                   sprite->GetValue("_Saturation").x, sprite->GetValue("_Value").x));
}

// --- drags

void Editor::DragStart() {
    Debug::Log("编辑开始");
    // EditorPointer runs after the editor, so FollowMouse has already handled this press and its
    // pending click is dropped. lastGridPoint is kept, as it may hold the cell just painted.
    isChangePoint = false;
    startPoint = lineGridPoint = kNoCell;
    if (brushStyle != BrushStyle::BoxUp) return;
    startPoint = CellUnderMouse();
    // Noted now because the button is up again when DragEnd paints the box.
    isBoxUp = Keys::IsHeld(Key::RightMouseButton);
}

void Editor::Drag() {
    const Point cell = CellUnderMouse();
    if (cell == lineGridPoint) return;
    lineGridPoint = cell;
    cursor->SetPosition(vegetationMap->Coordinate2WorldPosition(cell) + Vec3(0, 0.75f));
    if (!currentSelectTileMap) return;
    // A box is only outlined while it is dragged. Its cells are written in DragEnd.
    if (brushStyle == BrushStyle::BoxUp) return GetRegion(cell, cell);
    // BrushTile resets lineGridPoint, so this second check is what stops a drag from painting the
    // same cell at each small movement.
    if (std::exchange(lastGridPoint, cell) == cell) return;
    GetRegion(cell);
    BrushTile();
}

void Editor::DragEnd() {
    Debug::Log("编辑结束");
    if (!currentSelectTileMap || brushStyle != BrushStyle::BoxUp) return;
    lastGridPoint = CellUnderMouse();
    // Computed afresh from the cell of release, since Drag does not run if the mouse never moved.
    GetRegion(lastGridPoint, lastGridPoint);
    BrushTile();
    // Must follow BrushTile, which reads isBoxUp to decide whether the box erases.
    isChangePoint = isBoxUp = false;
    MapUtil::Instance()->ClearLineList();
}

void Editor::GetRegion(Point cell) {
    region.assign(1, cell);
}

void Editor::GetRegion(Point cell, Point end) {
    if (end == startPoint) return GetRegion(cell);
    // Sorts the corners, so a box can be dragged in any direction. From (5,2) to (3,4), x runs
    // from 3 to 5 and y from 2 to 4, which makes nine cells. The outline ends at 6 and 5, to
    // enclose the last column and row.
    const auto [x0, x1] = std::minmax(startPoint.x, end.x);
    const auto [y0, y1] = std::minmax(startPoint.y, end.y);
    region.clear();
    for (int x = x0; x <= x1; ++x) {
        for (int y = y0; y <= y1; ++y) region.emplace_back(x, y);
    }
    MapUtil::Instance()->DrawListLineGrid(x0, x1 + 1, y0, y1 + 1);
}

// --- strokes

void Editor::BrushTile() {
    // Erasing has three signs: a box begun with the right button, that button still held, or a
    // right click noted by FollowMouse.
    const bool erases = isBoxUp || Keys::IsHeld(Key::RightMouseButton) || (isChangePoint && clickIsRmove);
    // WriteCell takes the id and hue from the chosen vegetation, so painting needs one. Erasing
    // does not.
    if (!erases && layoutType == Layout::Vegetation && !currentSelectVegetationItemData) return;
    const Tile tile = erases ? nullptr : currentScriptableTile;
    for (const Point cell : region) {
        // Cells outside the map are skipped, while a refusal by BrushCell ends the whole stroke.
        if (vegetationMap->IsInBounds(cell) && !BrushCell(cell, tile)) return;
    }
    isChangePoint = false;
    lineGridPoint = kNoCell;
}

bool Editor::BrushCell(Point cell, const Tile& tile) {
    if (layoutType != Layout::Vegetation && currentScriptableTile && !vegetationMap->GetTileAt(cell)) {
        // Warnings that there is no land here, one for each `EditoryLayoutType`.
        constexpr std::string_view kTips[] = {"", "空位置不可以放置物件", "空位置不可以放置遮罩",
                                              "空位置不可以进行锁定"};
        if (!isShowTip) ShowTipText(kTips[static_cast<int>(layoutType)]);
        // Without land, an object ends the stroke. Masks and seals skip the cell and go on with
        // the rest of the box.
        return layoutType != Layout::Object;
    }
    if (layoutType == Layout::Object && tile && !MayPlaceObject(cell)) return false;
    WriteCell(CellAt(cell), tile);
    return true;
}

// The anchor is the corner with the lowest x and y. An area of 2 by 3 at (4,7) covers x 4 to 5 and
// y 7 to 9, and each of these cells needs land and must be free of objects.
bool Editor::MayPlaceObject(Point anchor) {
    const auto& area = currentSelectObjectItemData->area;
    for (int x = anchor.x; x < anchor.x + area[0]; ++x) {
        for (int y = anchor.y; y < anchor.y + area[1]; ++y) {
            if (!vegetationRenderer->GetTileSceneObject(x, y)) return false;
            if (!objectRenderer->GetTileSceneObject(x, y)) continue;
            ShowTipText("必须先移除物件 才可以继续放置物件");
            return false;
        }
    }
    return true;
}

// Keeps the cell's record and the drawn layers in step. An empty tile means erasing on the current
// layer.
void Editor::WriteCell(MapGridGameData& cell, const Tile& tile) {
    const Point at(cell.x, cell.y);
    switch (layoutType) {
        case Layout::Vegetation:
            if (!tile) {
                // Clearing resets the whole record, so the hue is saved here and put back
                // afterwards.
                const int hue = cell.vegetationHue;
                WithAllLayersShown([&] {
                    // Also removes a large object that merely extends over this cell, which the
                    // clearing step below would leave alone.
                    RemoveObjectAt(at);
                    StepOfMapDataListClear(at);
                });
                cell.vegetationHue = hue;
                return;
            }
            if (editorType != EditorType::MountainsSeas) wallMap->SetTileAt(at, wallTile);
            cell.hasTerrain = 1;
            cell.hasVegetation = currentSelectVegetationItemData->id;
            cell.vegetationHue = currentSelectVegetationItemData->hueValue;
            vegetationMap->SetTileAt(at, tile);
            vegetationMap->UpdateTileAt(at);
            return;
        case Layout::Object:
            if (!tile) return RemoveObjectAt(at);
            // The id goes into the record first, because LoadObjectOf is given only the cell.
            cell.entityId = currentSelectObjectItemData->id;
            LoadObjectOf(cell);
            return ShowDeadOrCured(cell);
        case Layout::Purification:
            cell.purificationLevel = tile ? panel->ChosenId() : 0;
            purificationMap->SetTileAt(at, tile);
            return ShowDeadOrCured(cell);
        case Layout::SealLock:
            cell.sealLockId = tile ? panel->ChosenId() : 0;
            sealLockMap->SetTileAt(at.x, at.y, tile, false);
            sealLockMap->UpdateTileAt(at);
            if (const SceneObject* seal = sealLockRenderer->GetTileSceneObject(at))
                seal->Get<SealockItem>()->SetSelectColor();
            return;
    }
}

// --- moving a cell

void Editor::MoveStep(Point cell) {
    // Moving takes two clicks. A click on land chooses the source, and another click on land
    // replaces that choice. A click on an empty cell then moves the source there, once. For
    // example, (2,3) followed by an empty (6,1) leaves (2,3) bare.
    MapGridGameData& target = CellAt(cell);
    if (target.hasTerrain == 1) {
        copyPoint = cell;
        isReadyCopy = true;
    } else if (target.hasTerrain == 0 && std::exchange(isReadyCopy, false)) {
        // Copied before the source is cleared, which would wipe the record. The copy brings the
        // old coordinates along, so they are set again.
        target = CellAt(copyPoint);
        target.x = cell.x;
        target.y = cell.y;
        WithAllLayersShown([&] {
            StepOfMapDataListClear(copyPoint);
            StepOfMapDataLoad(cell);
        });
    }
}

void Editor::StepOfMapDataListClear(Point cell) {
    // Remove only an object that begins at this cell, not a large one that merely extends over it.
    if (CellAt(cell).entityId != 0) RemoveObjectAt(cell);
    for (const Ref<TileMap>& layer : AllLayers()) {
        // The object layer is left out because RemoveObjectAt takes care of objects.
        if (layer != objectMap) layer->SetTileAt(cell, nullptr);
    }
    // Everything returns to its default except the coordinates, which WriteCell reads from the
    // record to find the tile.
    CellAt(cell) = {.x = cell.x, .y = cell.y};
}

// Draws a cell from its record alone, so the record must be complete before the call, as it is in
// MoveStep.
void Editor::StepOfMapDataLoad(Point at) {
    const MapGridGameData& cell = CellAt(at);
    if (editorType != EditorType::MountainsSeas) wallMap->SetTileAt(at, wallTile);
    if (cell.hasVegetation != 0) vegetationMap->SetTileAt(at, GroundTile());
    if (cell.entityId != 0) LoadObjectOf(cell);
    purificationMap->SetTileAt(at, MaskTile(cell.purificationLevel));
    // Ids below kFirstSeal, including 0 for no seal, draw nothing on this layer.
    if (cell.sealLockId >= kFirstSeal) sealLockMap->SetTileAt(at.x, at.y, editingSealLockTile, false);
    ShowDeadOrCured(cell);
}
