/*
 * Moves the held object with the finger, from `DragStart` through `DragObject` to `DragEnd` or
 * `PutBack`. `dragObject` must be set before `DragStart`, which otherwise returns at once. Ground
 * objects go from cell to cell and others follow the finger freely; `hasPostion`, set at the
 * start, chooses the path. `moveMapGrid` is the cell reached so far and `lastEffectiveArea` the
 * last one where the object could be placed. `LetGo` resets this state at the end.
 */
#include "map/touch/drag_object_mgr.h"

#include <algorithm>

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "map/board/board_events.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/land/next_seal.h"
#include "map/merge/merge_preview.h"
#include "map/objects/map_object.h"
#include "map/objects/widgets/drag_outline.h"
#include "map/touch/click_to_collect_tip.h"
#include "map/touch/object_outlines.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/pools/component_pool.h"

template class RegisterClass<DragObjectMgr>;

constinit Ref<DragObjectMgr> DragObjectMgr::instance;

namespace {
constexpr float kGlideSeconds = 0.3f;
constexpr float kLift = 0.4f, kLiftSeconds = 0.08f, kLandSeconds = 0.12f;
constexpr int kAttackTip = 23300010, kHarvestTip = 23300012, kBuildTip = 23300013;

/// The list that `IsLegal` fills with the cells that an object would cover. Reused, so that dragging allocates no
/// memory.
MapGridList& Footprint() {
    static auto* cells = new MapGridList;
    return *cells;
}
// Each call overwrites `Footprint`, so read the list before the next call.
bool IsLegal(Point anchor, const MapObject& object) {
    Footprint().clear();
    return MapMgr::IsLegalMovement(anchor, object.Area(), Footprint());
}

Vec3 PlaceOf(const MapGrid& cell) {
    return MapMgr::GetWorldPosByPoint(cell.point).XY();
}

/// Resumes the object's idle animation. Unlocked chests and bubbles also pulse.
void MoveAsBefore(MapObject& object) {
    object.EntityIdleAnimationEnd();
    if (object.BasicData()->initLock && object.MapObjectStatus() == GameProto::MAP_OBJECT_STATUS_NORMAl) {
        AnimMgr::PlayBreathAnimation(*object.entityNode, 1.11f, 0.5f);
    }
}

/// Lifts the object's picture above its shadow and outline, or lowers it again.
void Lift(MapObject& object, bool isLifted) {
    if (!object.entityNode || object.IsFloatingObject()) return;
    SceneObject& picture = *object.entityNode;
    // The height comes from the stored rest position, not the current one, so that repeated lifts
    // do not add up. A picture that rests at 0.2 rises to 0.6 and returns to 0.2.
    const float rest = object.entityNodeInitPos.y;
    if (isLifted) {
        object.EntityIdleAnimationPause();
        TweenLocalPosition(picture, Axis::Y, rest + kLift, kLiftSeconds);
    } else {
        TweenLocalPosition(picture, Axis::Y, rest, kLandSeconds)
            .SetEase(Ease::InQuad)
            .OnComplete([landed = Ref(&object)] { MoveAsBefore(*landed); });
    }
}

/// Returns true if the cell is reserved for the anniversary key and `object` is something else.
bool IsKeptForSealItem(Point anchor, const MapObject& object) {
    const auto place = NextSeal::CurrentKeyPlace();
    // Only the anchor is compared, not every cell that the object would cover. A `keyId` of 0
    // means that nothing is reserved.
    return place.keyId != 0 && anchor == place.anchor && object.Id() != place.keyId;
}

/// Returns the id of the text that says what a creature would do at the target; 0 if nothing.
int WorkTipFor(const MapObject& target) {
    const MapObjectData& row = *target.BasicData();
    const bool isFoundation = row.objectType == MapObject::Foundation_ObjectType;
    const bool isAttacked = target.DestructType() == DestructType::DestroyedByAlly;
    if (!(row.canHarvest && !target.FoundationCanHarvest()) && !isFoundation && !isAttacked) return 0;
    // The order matters when several apply: a foundation with `canHarvest` gets the harvest text,
    // and one without it gets the build text.
    return row.canHarvest ? kHarvestTip : isFoundation ? kBuildTip : kAttackTip;
}
}  // namespace

void DragObjectMgr::Created() {
    instance = this;
    MapMgr::Event_MapObjectRemove.Add(this, &DragObjectMgr::Event_MapObjectRemove);
}

// More than a getter: if the object has begun its merge animation, this ends its preview, drops it
// and returns null. Callers must therefore use the result and not assume that `dragObject` is
// still set.
MapObject* DragObjectMgr::HeldObject() {
    MapObject* object = dragObject.Get();
    if (!object || object->CurrentMergeState() != MergeState::MergeAnimation) return object;
    object->DragEndChangePosition();
    LetGo();
    return nullptr;
}

void DragObjectMgr::LetGo() {
    // Must come before the two fields are cleared. Callers that have already lowered the object,
    // or must not, clear `startResponse` first.
    if (startResponse && dragObject) Lift(*dragObject, false);
    dragObject = nullptr;
    startResponse = false;
    dragTweener.Kill();
    moveMapGrid = changeMapGrid = lastEffectiveArea = nullptr;
    if (hungryMiracle) MapKind::Current().HideFeedHint(*hungryMiracle);
    hungryMiracle = nullptr;
    ObjectOutlines::RecycleInstanceAllOutLine();
    ObjectOutlines::RecycleAllsyntheticStoneOutLine();
    ClearDragTip();
}

// --- start

void DragObjectMgr::DragStart(Vec2 position) {
    MapObject* object = dragObject.Get();
    if (!object) return;
    ObjectOutlines::RecycleInstanceAllOutLine();
    ObjectOutlines::RecycleInstanceAllMapGridOutLine();
    ObjectOutlines::RecycleAllsyntheticStoneOutLine();

    canPutInto = true;
    hasPostion = object->IsGroundObject();
    dragEndPostion = object->Object().Position().XY();
    // Keeps the finger at the point where the object was grabbed. With the finger at (5.3, 2.1)
    // and the object at (5, 2) the offset is (0.3, 0.1), which `DragFreely` subtracts again.
    offsetposition = position - dragEndPostion.XY();
    moveMapGrid = nullptr;
    // The object's own first cell is the starting point for sliding and the fallback for a drop.
    // `moveMapGrid` stays null until the object reaches a cell, which tells `DropOnCells` that it
    // has not moved.
    if (hasPostion) lastEffectiveArea = changeMapGrid = object->StaticMapGridList().at(0);
    if (hasPostion) object->Halt();
    startResponse = true;
    Lift(*object, true);

    // Kept so that `LetGo` can hide the hint on the same object.
    if (MapObject* miracle = MapKind::Current().ShowFeedHint(*object)) hungryMiracle = miracle;
    ObjectOutlines::OutlineWithPartners(*object, &DrawDragStartTipOutLine);
}

void DragObjectMgr::DrawDragStartTipOutLine(MapObject& mapObject, bool self) {
    const Color byRow =
        mapObject.BasicData()->canMerge ? DragOutline::CAN_MOVE_CAN_MERGE : DragOutline::CAN_MOVE_NO_MERGE;
    ObjectOutlines::OutlineObject(mapObject, ObjectOutlines::ColorByState(mapObject).value_or(byRow), self);
}

// --- move

void DragObjectMgr::DragObject(Vec2 worldPostion) {
    // Without a started drag the object is dropped here, so `HeldObject` returns null and nothing
    // moves.
    if (!startResponse) dragObject = nullptr;
    if (!HeldObject()) return;
    if (hasPostion) {
        DragOnCells(worldPostion);
    } else {
        DragFreely(worldPostion);
    }
}

void DragObjectMgr::DragOnCells(Vec2 finger) {
    MapObject& object = *dragObject;
    MapGrid* wanted = MapMgr::GetMapGridData(Vec3(finger));
    if (!wanted || !MapMgr::CheckAreaIntheBoundary(wanted->point, object.Area())) return;
    // Nothing is done while the finger stays within the current cell, so the checks below run only
    // for a different one.
    if (wanted == moveMapGrid.get()) return;
    MapGrid* reached = CheckCanMoveTo(*wanted);
    // The cell reached may differ from the one wanted. If the object is blocked and cannot get
    // closer, it is the current cell, and the preview and the glide go on undisturbed.
    if (!reached || reached == moveMapGrid.get()) return;

    if (!BoardEvents::mayDrag(object.StaticPos(), wanted->point).value_or(true)) {
        // The tutorial forbids this cell: the object stays where it is, and the preview at its
        // current cell ends.
        if (moveMapGrid) object.DragEndChangePosition(moveMapGrid.get());
        return;
    }
    // The effects at the old cell are ended before `moveMapGrid` changes to the new one.
    if (MergePreview::Holder() == &object) MergePreview::LeaveCell();
    if (moveMapGrid) object.DragTagertLeftOffsetToNormol();
    moveMapGrid = reached->shared_from_this();
    JugeObjectMove();
}

/// Returns `wanted` if the object fits there. Otherwise returns a cell one step from `changeMapGrid` towards `wanted`,
/// or `changeMapGrid` itself. Null if none of these cells fits.
MapGrid* DragObjectMgr::CheckCanMoveTo(MapGrid& wanted) const {
    if (IsLegal(wanted.point, *dragObject)) return &wanted;
    const bool slides =
        MapMgr::IsLegalMovementOptimization(wanted.point, changeMapGrid->point, dragObject->Area(), Footprint());
    // `Footprint` now holds the result of the slide, and its first cell is taken as the new
    // anchor.
    return slides && !Footprint().empty() ? Footprint().front().get() : nullptr;
}

void DragObjectMgr::JugeObjectMove() {
    canPutInto = CheckCanBePlace();
    // The object also moves over cells where it cannot be placed. Going from a free cell A to a
    // blocked cell B makes `moveMapGrid` B and leaves `lastEffectiveArea` at A. `DropOnCells`
    // later passes both to `DragEnd`, with `canPutInto` false.
    if (canPutInto) lastEffectiveArea = moveMapGrid;
    changeMapGrid = moveMapGrid;
    dragObject->DragStartChangePosition(*moveMapGrid);
    DrawMapGridOutLine();
    // Stops the last glide, so that two of them do not pull the object towards different cells.
    dragTweener.Kill();
    dragTweener = TweenPosition(dragObject->Object(), PlaceOf(*moveMapGrid), kGlideSeconds);
}

bool DragObjectMgr::CheckCanBePlace() const {
    if (!IsLegal(moveMapGrid->point, *dragObject)) return false;
    // The area must be legal as a whole, and the object must also be able to take each cell in it.
    return std::ranges::all_of(Footprint(), [&](const auto& cell) { return dragObject->MayTake(*cell); });
}

void DragObjectMgr::DrawMapGridOutLine() const {
    ObjectOutlines::RecycleInstanceAllMapGridOutLine();
    // Called only to fill `Footprint` for the loop below; the result is not needed.
    IsLegal(moveMapGrid->point, *dragObject);
    const bool isKept = IsKeptForSealItem(moveMapGrid->point, *dragObject);
    // While the object holds a merge preview, blocked cells are not marked, except at the reserved
    // place.
    if (!isKept && MergePreview::Holder() == dragObject.Get()) return;
    for (const auto& cell : Footprint()) {
        const MapObject* there = cell->Entity();
        // The test for a missing row must come before `canDrag` is read. An empty cell is not
        // stuck, but is still marked if its land is dead.
        const bool isStuck = there && (there->AwaitsAnswer() || !there->IsPurified() || !there->BasicData() ||
                                       !there->BasicData()->canDrag);
        if (isKept || isStuck || cell->Status() == MapGridState::UnlockButDead) {
            ObjectOutlines::OutlineCell(*cell, DragOutline::NO_PLACE, 2);
        }
    }
}

void DragObjectMgr::DragFreely(Vec2 finger) {
    MapObject& object = *dragObject;
    if (object.IsMonster()) DrawDragTipOutLine(finger);
    const Vec2 place = finger - offsetposition;
    object.Object().SetPosition({place.x, place.y, object.Object().Position().z});
    // The object follows every movement, but the preview is renewed only after at least
    // `CHECK_DISTANCE` since the last one.
    if (Distance(place, dragEndPostion.XY()) < CHECK_DISTANCE) return;
    dragEndPostion = place;
    PreviewFreely(finger);
}

void DragObjectMgr::PreviewFreely(Vec2 finger) {
    MapGrid* cell = MapMgr::GetMapGridData(Vec3(finger));
    // The old preview ends before a new one starts. If the finger is off the board, the preview
    // ends at `moveMapGrid`, which is kept, and no new one begins.
    if (cell || moveMapGrid) dragObject->DragEndChangePosition(cell ? cell : moveMapGrid.get());
    if (!cell) return;
    dragObject->DragStartChangePosition(*cell);
    moveMapGrid = cell->shared_from_this();
}

void DragObjectMgr::DrawDragTipOutLine(Vec2 worldPostion) {
    const MapGrid* cell = MapMgr::GetMapGridData(Vec3(worldPostion));
    const MapObject* target = cell ? cell->Entity() : nullptr;
    // The tip is built once per target and stays while the finger is over it. Moving across empty
    // cells also ends here, as both are then null.
    if (target == tipTarget) return;
    ClearDragTip();
    const int textId = target && target->BasicData() && target->IsPurified() ? WorkTipFor(*target) : 0;
    if (textId == 0) return;

    tipTarget = target;
    for (const auto& covered : target->StaticMapGridList()) ObjectOutlines::OutlineCell(*covered, DragOutline::TIP, 0);
    // The tip is kept in the shared list, through which `ClearDragTip` returns it to the pool.
    const auto& tip = ObjectOutlines::DragMapObjectTip.emplace_back(MapMgr::clickToCollectTipPool().GetInstance());
    tip->ShowTip(target->TipMountPosition(), L10NMgr::GetText(textId), SenceTipEnum::TextAndIcon,
                 target->tipMountPosition.Get());
}

void DragObjectMgr::ClearDragTip() {
    tipTarget = nullptr;
    ObjectOutlines::RecycleInstanceAllMapGridOutLine();
    ObjectOutlines::RecycleAllDragMapObjectTip();
}

// --- end

void DragObjectMgr::DragEnd(Vec3 worldPostion) {
    MapObject* object = HeldObject();
    dragTweener.Kill();
    // Clearing `startResponse` here keeps `LetGo` from lowering the object a second time. A drag
    // that never started skips the drop.
    if (object && std::exchange(startResponse, false)) {
        Lift(*object, false);
        if (hasPostion) {
            DropOnCells(*object);
        } else {
            DropFreely(*object, worldPostion);
        }
    }
    LetGo();
}

void DragObjectMgr::PutBack() {
    dragTweener.Kill();
    if (MapObject* object = HeldObject(); object && startResponse) {
        object->SetIsDraged(false);
        object->DragEndChangePosition();
        // Ground objects go back to the cell they came from; others stay where they are.
        // `startResponse` is still true, so `LetGo` lowers the object.
        if (hasPostion) MapMgr::SetMapObjectToNormolPostion(*object, object->StaticPos());
    }
    LetGo();
}

void DragObjectMgr::DropOnCells(MapObject& object) {
    object.DragEndChangePosition(moveMapGrid.get());
    // The object never reached another cell, so it returns to its own place without a drop.
    if (!moveMapGrid) return MapMgr::SetMapObjectToNormolPostion(object, object.StaticPos());
    // The preview is ended before this check and begun again after it, so that the cells are
    // judged without the preview in place.
    JudgeDrop();
    object.DragStartChangePosition(*moveMapGrid);
    object.DragEnd(*moveMapGrid, *lastEffectiveArea, canPutInto);
}

/// Checks again whether the object can be dropped at its current cell, because the board may have changed.
void DragObjectMgr::JudgeDrop() {
    canPutInto = CheckCanBePlace();
    if (canPutInto) {
        lastEffectiveArea = moveMapGrid;
    } else {
        Debug::Log("无效区域");
    }
}

void DragObjectMgr::DropFreely(MapObject& object, Vec3 finger) {
    // Needed because the finger may have moved less than `CHECK_DISTANCE` since the last preview,
    // and so may be over another cell by now.
    PreviewFreely(finger.XY());
    object.DragEnd(finger);
}

// Reacts when a cell changes under an object that is being dragged. If the object can stay at its
// current cell, it is placed there and the drag ends; otherwise the drag goes on with a new check.
// Changes outside the cells it covers are ignored.
void DragObjectMgr::BecomesDeathTrapCauseDragEnd(const MapGrid& grid) {
    if (!MapKind::Current().IsChapter()) return;
    MapObject* object = HeldObject();
    if (!object || !hasPostion || !moveMapGrid || object->CurrentStatusName() != StatusName::Drag) return;
    const bool isLegal = IsLegal(moveMapGrid->point, *object);
    if (std::ranges::none_of(Footprint(), [&](const auto& cell) { return cell.get() == &grid; })) return;
    // Cells that hold the object itself count as free, since it may overlap its old place.
    const bool isFree =
        std::ranges::all_of(Footprint(), [&](const auto& cell) { return !cell->Entity() || cell->Entity() == object; });

    dragTweener.Kill();
    object->DragEndChangePosition(moveMapGrid.get());
    if (isLegal && isFree) {
        // The object leaves its old cells before it enters the new ones. The two areas can
        // overlap: a move by one cell of an object two cells wide shares a cell.
        MapMgr::TakeOutMapObjectEntity(*object);
        MapMgr::SetMapObjectEntity(moveMapGrid->point, *object);
        object->SetIsDraged(false);
        return LetGo();
    }
    JudgeDrop();
    object->DragStartChangePosition(*moveMapGrid);
    // The glide was stopped above, perhaps halfway, so the object is put straight onto its cell.
    object->Object().SetPosition(PlaceOf(*moveMapGrid));
}

// The removed object can matter in three ways: as the target of the tip, as one nudged aside by
// the held object, or as the held object itself. Only the last ends the drag.
void DragObjectMgr::Event_MapObjectRemove(MapObject& obj) {
    if (&obj == tipTarget) ClearDragTip();
    if (!dragObject) return;
    dragObject->ForgetNudged(obj);
    if (dragObject != &obj) return;
    // Clearing `startResponse` first stops `LetGo` from starting the lowering animation on an
    // object that is being removed.
    if (std::exchange(startResponse, false)) obj.DragEndChangePosition();
    LetGo();
}
