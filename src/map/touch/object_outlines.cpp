/*
 * Borrows outlines from one shared pool, places and colours them, and records them in a static
 * list for each purpose. `OutlineWithPartners` picks the objects and hands each to a callback,
 * while `OutlineObject` and `OutlineCell` do the drawing. Drawing only adds to a list, so a caller
 * that wants to replace outlines must recycle the old ones first. Each list is emptied separately.
 */
#include "map/touch/object_outlines.h"

#include "config/rows/map_rows.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/resources/res_mgr.h"
#include "engine/draw/sprite.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/merge/merge_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/widgets/drag_outline.h"
#include "map/touch/click_to_collect_tip.h"
#include "protocol/messages.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/common_object_mgr.h"

constinit ObjectOutlines::Outlines ObjectOutlines::mapObjectOutLine, ObjectOutlines::syntheticStoneOutLine,
    ObjectOutlines::mapGridOutLine;
constinit std::vector<Ref<ClickToCollectTip>> ObjectOutlines::DragMapObjectTip;

namespace {
using Outlines = ObjectOutlines::Outlines;

bool IsLockedBuilding(const MapObject& object) {
    return object.BasicData()->greenHillType == MapObjectData::kBuilding &&
           object.MapObjectStatus() == GameProto::MAP_OBJECT_STATUS_LOCK;
}

// Records the outline before returning it, so the matching recycle function will find it. The
// reference points to the outline, not to the list's slot, and stays valid when the list grows.
// Without an owner the parent is left unchanged.
DragOutline& Take(Outlines& list, MapObject* owner) {
    DragOutline& outline = *list.emplace_back(ObjectOutlines::DragOutlinePool().GetInstance());
    outline.parentMapObject = owner;
    if (owner) outline.Object().SetParent(&owner->Object(), Keep::Local);
    // Undo what the previous owner has changed in the pooled outline.
    outline.outlineSprite->SetSortingLayer(GlobalVariable::ObjectBGLayer);
    outline.outlineSprite->SetValue("_Hue", 0);
    outline.outlineSprite->SetValue("_Saturation", 1);
    outline.outlineSprite->SetValue("_Value", 1);
    return outline;
}

void Recycle(Outlines& list) {
    for (const Ref<DragOutline>& outline : list) ObjectOutlines::DragOutlinePool().RecycleInstance(outline);
    // Without this, the list would still hold outlines that the pool may already have lent to
    // someone else, and the next call would return them twice.
    list.clear();
}

/// Draws an outline under each cell of an object. Uses local positions, because the object may still be moving to these
/// cells.
void OutlineCellsOf(MapObject& owner, std::optional<Color> color, bool isBold, Outlines& list) {
    // Offsets are measured from the owner's resting place, not from where it is now. With an
    // anchor at (2, 1) and a cell centre at (3, 1.5), the outline sits at (1, 0.5) and reaches the
    // cell when the owner arrives.
    const Vec3 anchor = MapMgr::GetWorldPosByPoint(owner.StaticPos());
    for (const auto& cell : owner.StaticMapGridList()) {
        DragOutline& outline = Take(list, &owner);
        outline.Object().SetLocalPosition(MapMgr::GetWorldPosByPointCenter(cell->point) - anchor);
        outline.Init(cell->Status());
        // Must follow `Init`: without a given colour, the sprite keeps the one it has at this
        // point.
        outline.SetSpriteColor(color.value_or(outline.outlineSprite->GetColor()), 0);
        outline.SetBold(isBold);
    }
}
}  // namespace

ComponentPool<DragOutline>& ObjectOutlines::DragOutlinePool() {
    // Created on first use and never deleted, so it does not depend on the order of destruction at
    // exit.
    static auto* pool =
        new ComponentPool<DragOutline>(ResMgr::Load<Template>("DragOutline"), CommonObjectMgr::PoolParent());
    return *pool;
}

void ObjectOutlines::RecycleInstanceAllOutLine() {
    Recycle(mapObjectOutLine);
}
void ObjectOutlines::RecycleInstanceAllMapGridOutLine() {
    Recycle(mapGridOutLine);
}
void ObjectOutlines::RecycleAllsyntheticStoneOutLine() {
    Recycle(syntheticStoneOutLine);
}

void ObjectOutlines::RecycleAllDragMapObjectTip() {
    // The tips belong to the pool of `MapMgr`, not to `DragOutlinePool`.
    for (const auto& tip : DragMapObjectTip) MapMgr::clickToCollectTipPool().RecycleInstance(tip);
    DragMapObjectTip.clear();
}

// The outlines are children of the object, so they must leave it before it is reused.
// `mapGridOutLine` is not searched, because its outlines have no owner and could never match.
void ObjectOutlines::RecycleOutLinesOf(const MapObject& mapObject) {
    for (Outlines* list : {&mapObjectOutLine, &syntheticStoneOutLine}) {
        std::erase_if(*list, [&](const Ref<DragOutline>& outline) {
            if (outline->parentMapObject != &mapObject) return false;
            DragOutlinePool().RecycleInstance(outline);
            return true;
        });
    }
}

void ObjectOutlines::BuildSyntheticStoneOutLine(MapObject& mapObject) {
    if (!mapObject.IsGroundObject()) return;
    OutlineCellsOf(mapObject, DragOutline::CAN_MOVE_CAN_MERGE, true, syntheticStoneOutLine);
}

// Recolours outlines that are already in `mapObjectOutLine` and draws no new ones.
void ObjectOutlines::RefreshExitOutLine(const MapObject& mapObject) {
    const Color color = IsLockedBuilding(mapObject) ? DragOutline::CAN_MOVE_NO_MERGE : DragOutline::CAN_MOVE_CAN_MERGE;
    for (const Ref<DragOutline>& outline : mapObjectOutLine) {
        if (outline->parentMapObject == &mapObject) outline->SetSpriteColor(color, 0);
    }
}

void ObjectOutlines::OutlineWithPartners(MapObject& mapObject, void (*draw)(MapObject&, bool)) {
    const MapObjectData& row = *mapObject.BasicData();
    const bool isIsland = IsIn(GameState::MountainsSeas);
    const bool merges = row.canMerge && !MergeMgr::IsLevelMax(row.id);
    // These objects have no partners to show, so only the object itself is drawn. An object at its
    // highest level is one example, even if its row has `canMerge`.
    if (!merges || !row.canDrag || row.detachGrid || (isIsland && IsLockedBuilding(mapObject))) {
        return draw(mapObject, true);
    }
    // The object gets no separate call here: it is drawn when the loop meets it, with `self` true.
    // On the island, the test for dead land applies to it as well.
    const auto* kind = MapMgr::GetMapObjectEntityListByID(row.id);
    if (!kind) return;
    for (MapObject* partner : *kind) {
        if (!isIsland || (partner->IsPurified() && !IsLockedBuilding(*partner))) draw(*partner, partner == &mapObject);
    }
}

void ObjectOutlines::OutlineObject(MapObject& mapObject, std::optional<Color> color, bool isBold) {
    if (mapObject.IsGroundObject()) return OutlineCellsOf(mapObject, color, isBold, mapObjectOutLine);
    DragOutline& ring = Take(mapObjectOutLine, &mapObject);
    // The ring lies where the shadow is, or at the object's origin if it has no shadow. `isBold`
    // has no effect on a ring.
    ring.Object().SetLocalPosition(mapObject.shadowNode ? mapObject.shadowNode->LocalPosition() : Vec3());
    ring.InitNoPostion(1);
    ring.SetSpriteColor(color.value_or(ring.outlineSprite->GetColor()), 0);
}

// Uses a world position, because the outline has no owner to follow. It stays until the whole list
// is recycled.
void ObjectOutlines::OutlineCell(const MapGrid& cell, Color color, int orderLayer) {
    DragOutline& outline = Take(mapGridOutLine, nullptr);
    outline.Object().SetPosition(MapMgr::GetWorldPosByPointCenter(cell.point));
    outline.Init(cell.Status());
    outline.SetBold(true);
    outline.SetSpriteColor(color, orderLayer);
}

// The first matching test wins. A locked building, for instance, gets `CAN_MOVE_NO_MERGE` even if
// its row has `canMerge`. `OutlineObject` accepts nullopt and then keeps the default colour.
std::optional<Color> ObjectOutlines::ColorByState(const MapObject& mapObject) {
    if (mapObject.IsFloatingObject()) return std::nullopt;
    if (IsIn(GameState::MountainsSeas) && mapObject.IsSyntheticStone()) return DragOutline::CAN_MOVE_CAN_MERGE;
    const MapObjectData& row = *mapObject.BasicData();
    if (row.greenHillType == MapObjectData::kBuilding) {
        const bool merges = !IsLockedBuilding(mapObject) && row.canMerge;
        return merges ? DragOutline::CAN_MOVE_CAN_MERGE : DragOutline::CAN_MOVE_NO_MERGE;
    }
    // The normal status alone is not enough: without `initLock` in the row, an object falls
    // through to nullopt.
    const bool isOpened = row.initLock && mapObject.MapObjectStatus() == GameProto::MAP_OBJECT_STATUS_NORMAl;
    if (isOpened && row.canDrag) return DragOutline::CAN_MOVE_NO_MERGE;
    return std::nullopt;
}
