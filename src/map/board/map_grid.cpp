/*
 * Keeps a cell's state, its saved record and the look of its objects in step. Purification leads
 * to `SetStatus` once the value is high enough, and `SetStatus` goes through `StoreStatus`, which
 * raises the event and saves. Lowering and raising the turf and seal does not touch the state.
 */
#include "map/board/map_grid.h"

#include "config/rows/map_rows.h"
#include "engine/draw/sprite.h"
#include "engine/motion/tween.h"
#include "map/objects/map_object.h"
#include "map/saves/save_in_time.h"
#include "ui/effects/vfx_mgr.h"

void MapGrid::StoreStatus(MapGridState state) {
    // The new state is stored before the event, so a listener that asks the cell already sees it.
    const MapGridState old = std::exchange(status, state);
    if (Event_GameRuningMapGridStatusChanged) Event_GameRuningMapGridStatusChanged(*this, old, state);
    SaveInTime::UpdateMapGridTable(point);
}

void MapGrid::SetStatus(MapGridState state) {
    StoreStatus(state);
    for (MapObject* object : {wall, vegetation, entity}) {
        if (!object) continue;
        if (status == MapGridState::UnlockAndCured) {
            object->DisplayAsUnLockAndCured();
        } else if (status == MapGridState::UnlockButDead) {
            object->DisplayAsUnlockButDead(deadLandData.get(), false);
        } else if (object != entity || object->StaticPos() == point) {
            // An object on several cells is locked only by its anchor: for one anchored at (4, 4),
            // the cell (5, 4) skips this call.
            object->DisplayAsLock(nullptr);
        }
    }
    if (IsCured()) deadLandData = nullptr;
}

void MapGrid::SetCurPurificationValue(int value) {
    curPurificationValue = value;
    // With `pureNeed1` at 10, a value of 9 is only saved, and 10 cures the cell. A cell without a
    // dead level just saves the value.
    if (!deadLandData || value < deadLandData->pureNeed1) return SaveInTime::UpdateMapGridTable(point);
    // Played before `SetStatus`, which clears `deadLandData`.
    VFXMgr::PlayDeadLandCuredVFX(*this);
    SetStatus(MapGridState::UnlockAndCured);
}

void MapGrid::SetVegetation(MapObject* object) {
    vegetation = object;
    if (!object) return;
    // Set the cell's hue and id before its turf, because they are applied only here.
    object->SetHue(vegetationHue);
    object->SetVegetationId(vegetationId);
}

void MapGrid::PlayMoveAnimationY(float time, bool isActive) {
    constexpr float kDrop = 3;
    if (!posArr && isActive) return;  // nothing to raise, because nothing was lowered before
    const auto height = [](const MapObject* piece) { return piece ? piece->Object().LocalPosition().y : 0; };
    // Taken once, so repeated lowering does not sink the pieces further: a height of 1 leads to -2
    // each time.
    if (!posArr) posArr = {height(vegetation), height(vegetation), height(sealLock)};
    const auto move = [&](MapObject* piece, float rest, std::string_view sortingLayer) {
        if (!piece) return;
        piece->Object().SetActive(isActive);
        DoAnimation(*piece, isActive ? rest : rest - kDrop, time, sortingLayer);
    };
    move(vegetation, (*posArr)[1], "Vegetation");
    move(sealLock, (*posArr)[2], "SealLock");
}

void MapGrid::DoAnimation(MapObject& obj, float endPosY, float time, std::string_view sortingLayer) {
    TweenLocalPosition(obj.Object(), Axis::Y, endPosY, time)
        .OnComplete([piece = UseRef(&obj.Object()), layer = std::string(sortingLayer)] {
            // The piece may be gone when the tween ends. The layer name is copied into a string,
            // because the caller's text may not last that long.
            if (!piece) return;
            for (Sprite* sprite : piece->GetAllBelow<Sprite>(true)) sprite->SetSortingLayer(layer);
        });
}
