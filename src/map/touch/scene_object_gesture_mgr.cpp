/*
 * Turns finger events into selecting, tapping and dragging of board objects. A press stores the
 * object in `selectMapObject` and, if the map lets the player carry it, in `dragMgr->dragObject`;
 * the first drag event then begins a real drag or hands the gesture to the map.
 * `PressUpTimeInterval` tells at release whether the press was short enough for a tap, and an
 * accepted drag, a lost focus or `LetGo` rules the tap out. The object that a tap on the map would
 * move is kept separately in `clickMgr`, so drags and pinches have to clear it there.
 */
#include "map/touch/scene_object_gesture_mgr.h"

#include "config/rows/map_rows.h"
#include "core/app/is_in.h"
#include "core/player/unanswered/own_deed.h"
#include "engine/base/debug.h"
#include "engine/draw/camera.h"
#include "engine/scene/register.h"
#include "map/board/board_events.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "map/touch/click_object_mgr.h"
#include "map/touch/double_click_mgr.h"
#include "map/touch/drag_object_mgr.h"
#include "map/touch/finger_mgr.h"

template class RegisterClass<SceneObjectGestureMgr>;

constinit Ref<SceneObjectGestureMgr> SceneObjectGestureMgr::instance;

using enum FingerMgrOperation;

namespace {
// Must not be below `PRESS_UP_TIME`, because `Event_FingerUp` tests with `<`. `Step` only adds to
// the count, so the tap stays ruled out until `PressObject` sets it back to 0.
constexpr float kNoTap = 1.1f;

bool HasFullControl() {
    return MapKind::Current().PlayerControl() == MapKind::Control::Full;
}

// Null gives true under full control and false otherwise, so a true result does not prove that
// there is an object.
bool MayCarry(const MapObject* object) {
    if (HasFullControl()) return true;
    const bool isCreature = object && object->IsMonster();
    return isCreature && MapKind::Current().PlayerControl() == MapKind::Control::CreaturesOnly;
}

// Checked before a drag and again on each later drag event, so an object that comes under attack
// while it is carried is let go.
bool MayBeMoved(const MapObject& object) {
    using enum StatusName;
    const StatusName state = object.CurrentStatusName();
    return object.BasicData()->canDrag && !object.IsUnderAttack() && state != AttackFront && state != AttackAnimation &&
           state != ShootWait && !object.AwaitsAnswer() && &object != MapMgr::anniversaryUnlockMapObject;
}

// Zombies are never marked, though `PressObject` still stores them as the selected object.
void Mark(MapObject& object, bool isSelected) {
    if (!object.IsZombies() && object.IsSelected() != isSelected) object.SetIsSelected(isSelected);
}

Vec3 InWorld(Vec2 screenPoint) {
    return CameraGestureMgr::Instance()->gameCamera->ScreenToWorld(screenPoint).XY();
}
}  // namespace

void SceneObjectGestureMgr::Created() {
    instance = this;
    // The three managers must sit on the same scene object as this component. The handlers below
    // use them without a null check.
    clickMgr = Object().Get<ClickObjectMgr>();
    doubleClickMgr = Object().Get<DoubleClickMgr>();
    dragMgr = Object().Get<DragObjectMgr>();
    FingerMgr::Event_FingerDown.Add(this, &SceneObjectGestureMgr::Event_FingerDown);
    FingerMgr::Event_Drag.Add(this, &SceneObjectGestureMgr::Event_OnDrag);
    FingerMgr::Event_FingerUp.Add(this, &SceneObjectGestureMgr::Event_FingerUp);
    FingerMgr::Event_Pinch.Add(this, &SceneObjectGestureMgr::Event_Pinch);
    MapMgr::Event_MapInitialzeLoadFinish.Add(this, &SceneObjectGestureMgr::Event_MapInitialzeLoadFinish);
    MapMgr::Event_MapObjectRemove.Add(this, &SceneObjectGestureMgr::Event_MapObjectRemove);
}

// The object alone is not enough: `PressObject` already sets it at the press, before it is known
// whether a drag will follow.
bool SceneObjectGestureMgr::IsDragging() const {
    return dragMgr->startResponse && dragMgr->dragObject;
}

void SceneObjectGestureMgr::Step(float seconds) {
    // Counted before the early return, so that a press also ages while nothing is being dragged.
    PressUpTimeInterval += seconds;
    if (!IsDragging()) return;
    CameraGestureMgr::Instance()->MoveCameraToIncludePosition(dragMgr->dragObject->Object().Position());
    // Keep the object under a resting finger while the camera moves.
    if (InWorld(dragPoint) != dragPlace) Carry(dragPoint);
}

/// Cancels the current tap or drag when another window takes the focus. The engine then releases all fingers, which
/// would otherwise complete the tap or drop the object. Floating objects other than creatures are still dropped,
/// because this only reports their position.
void SceneObjectGestureMgr::AppFocused(bool focused) {
    if (focused) return;
    PressUpTimeInterval = kNoTap;
    clickMgr->SetChoiceMoveMapObject(nullptr);
    if (IsDragging() && (dragMgr->dragObject->IsGroundObject() || dragMgr->dragObject->IsMonster())) dragMgr->PutBack();
}

void SceneObjectGestureMgr::LetGo() {
    if (!instance) return;
    instance->PressUpTimeInterval = kNoTap;
    instance->clickMgr->SetChoiceMoveMapObject(nullptr);
    instance->dragMgr->PutBack();
    instance->clickMgr->choiceMapObject = nullptr;  // its outline has gone
}

void SceneObjectGestureMgr::Deselect() {
    // The field is emptied before the mark is removed, so code that reacts to the lost mark no
    // longer finds a selection.
    if (const Ref<MapObject> selected = std::exchange(selectMapObject, nullptr)) Mark(*selected, false);
}

// --- press

void SceneObjectGestureMgr::Event_FingerDown(FingerMgrOperation operation, const Gesture& gesture) {
    clickMgr->PutAwayMSGuideArrow();
    // A further finger during a drag drops the object where it is now. The new press is then
    // handled like a first one.
    if (IsDragging()) {
        Debug::Log("", "Plunder", "多手指操作 放到当前位置");
        EndDrag(dragMgr->dragObject->Object().Position());
    }
    // No answer counts as permission. The guide arrow and a running drag have been dealt with by
    // now, even if touching is forbidden.
    if (!BoardEvents::mayTouch().value_or(true)) return;
    clickMgr->HideConfirmClickTip();
    // Forgets the candidate of the previous press. `PressObject` sets a new one only if the player
    // may carry the object.
    dragMgr->dragObject = nullptr;

    const Vec3 finger = InWorld(gesture.position);
    if (operation != OperationObject) {
        if (HasFullControl()) PressMap(finger);
    } else if (gesture.selection) {
        PressObject(*gesture.selection, finger, gesture);
    } else {
        clickMgr->ClickObject(finger, nullptr);
        Deselect();
    }
}

void SceneObjectGestureMgr::PressMap(Vec3 finger) {
    if (IsIn(GameState::MountainsSeas)) {
        clickMgr->ClickMSUnlockButNotCuredObjectDown(finger);
    } else {
        clickMgr->ClickUnlockButNotCuredObject(finger);
    }
    // If this becomes a tap, it moves the object that looks selected now.
    if (clickMgr->choiceMapObject) clickMgr->SetChoiceMoveMapObject(clickMgr->choiceMapObject.Get());
    clickMgr->ClickObject({}, nullptr);
    Deselect();
}

void SceneObjectGestureMgr::PressObject(SceneObject& selection, Vec3 finger, const Gesture& press) {
    MapObject* object = selection.Get<MapObject>();
    if (!object) return Debug::Log("", "Plunder", "当前选择的物体没有MapObject");
    PressUpTimeInterval = 0;
    const bool isPile =
        object->Id() == MapObject::OBJECT_ID_SPILLING_COIN || object->Id() == MapObject::OBJECT_ID_SPILLING_STONE;
    if (!isPile) object->HideTip();
    // Comes before the new mark. If the same object is pressed again, its mark is removed here and
    // set again below; in the other order it would end up unmarked.
    Deselect();

    // An object under attack gets no mark and does not become a drag candidate, but clicks on it
    // still count. Only one of type `DestroyedByAlly` is remembered, because `Event_FingerUp` may
    // accept a tap on it despite the attack.
    if (object->IsUnderAttack()) {
        doubleClickMgr->DoubleClick({}, &selection, press);
        clickMgr->ClickObject(finger, object);
        if (object->DestructType() == DestructType::DestroyedByAlly) selectMapObject = object;
        return;
    }
    Mark(*object, true);
    selectMapObject = object;
    // Under `CreaturesOnly`, other objects are selected too, but `dragObject` stays null for them.
    if (MayCarry(object)) dragMgr->dragObject = object;
    clickMgr->ClickObject(finger, object);
    doubleClickMgr->DoubleClick(finger.XY(), &selection, press);
}

// --- drag

void SceneObjectGestureMgr::Event_OnDrag(FingerMgrOperation operation, const Gesture& gesture) {
    clickMgr->SetChoiceMoveMapObject(nullptr);
    if (IsDragging()) return GoOnDragging(gesture);
    // After a press on something that cannot be carried, the candidate is null. Under full control
    // the code goes on, so that the drag can be handed to the map; under `CreaturesOnly` it stops
    // here.
    if (!MayCarry(dragMgr->dragObject.Get()) || !BoardEvents::mayTouch().value_or(true)) return;

    const bool isAccepted = selectMapObject && MayBeMoved(*selectMapObject);
    // A movable object loses its chance of a tap even if the checks below keep the drag from
    // beginning.
    if (isAccepted) PressUpTimeInterval = kNoTap;
    // Check the selected object again, because it may have been merged or sold since the press.
    const bool isAtHand = isAccepted && dragMgr->dragObject == selectMapObject && selectMapObject->IsCanBeSelected();
    if (isAtHand && operation == OperationObject && gesture.phase == GesturePhase::Started) {
        return BeginDrag(gesture.position);
    }
    // Without a candidate, `isAtHand` stays false, so later events of this gesture cannot begin a
    // drag.
    dragMgr->dragObject = nullptr;
    if (operation != OperationObject || gesture.phase != GesturePhase::Started) return;
    // A drag that begins on a fixed object moves the map, like one that begins beside it.
    FingerMgr::Instance()->fingerMgrOperation = OperationMap;
    clickMgr->ClickObject({}, nullptr);
    Deselect();
}

// Requires that `selectMapObject` and `dragMgr->dragObject` are the same object, which
// `Event_OnDrag` has checked. The object loses its mark while it is carried but stays selected
// until `EndDrag`.
void SceneObjectGestureMgr::BeginDrag(Vec2 screenPoint) {
    OwnDeed::TakeHold();
    Mark(*selectMapObject, false);
    selectMapObject->SetIsDraged(true);
    clickMgr->ClickObject({}, nullptr);
    dragMgr->DragStart(InWorld(screenPoint).XY());
    Carry(screenPoint);
}

/// Continues a drag. Drops the object when the finger lifts or the object can no longer be dragged.
void SceneObjectGestureMgr::GoOnDragging(const Gesture& gesture) {
    MapObject& object = *dragMgr->dragObject;
    if (gesture.phase == GesturePhase::Ended) return EndDrag(InWorld(gesture.position));
    // The object is dropped at its own position here, not at the finger's, because the finger is
    // still down and may be elsewhere. The lifted finger is tested first, so a normal release uses
    // the finger's position.
    if (!MayBeMoved(object) || !MayCarry(&object)) return EndDrag(object.Object().Position());
    Carry(gesture.position);
}

// Stores the finger's place both on the screen and in the world. When the camera moves, the same
// screen point gives another world point, and `Step` sees from the difference that it must call
// this again.
void SceneObjectGestureMgr::Carry(Vec2 screenPoint) {
    dragPoint = screenPoint;
    dragPlace = InWorld(screenPoint);
    dragMgr->DragObject(dragPlace.XY());
}

void SceneObjectGestureMgr::EndDrag(Vec3 position) {
    // Find this out first, because the drop may open a window.
    const bool isBehindWindow = FingerMgr::Instance()->ReturnIsTouchOnWindow(true);
    // Cleared before the finger's release is handled, so `Event_FingerUp` finds no object to tap
    // after a drop.
    selectMapObject = nullptr;
    dragMgr->dragObject->SetIsDraged(false);
    clickMgr->ClickObject({}, nullptr);
    dragMgr->DragEnd(position);
    auto& camera = *CameraGestureMgr::Instance();
    // An object that was dropped over the sky has returned to the land.
    const MapGrid* below = MapMgr::GetMapGridData(position);
    const bool isHidden = isBehindWindow && below && below->entity;
    if (isHidden && !camera.isCameraMoving && !CameraGestureMgr::IsHeldByGuide()) {
        // Goes halfway to the object: with the camera at x = 4 and the object at x = 10, it moves
        // to x = 7.
        camera.MoveCamera((camera.CameraPosition() + position) / 2, 0.3f);
    }
}

// --- release

void SceneObjectGestureMgr::Event_FingerUp(FingerMgrOperation operation, const Gesture& gesture) {
    const Vec3 finger = InWorld(gesture.position);
    clickMgr->ClickMSUnlockButNotCuredObjectUp(finger);
    if (operation != OperationObject) return TapMap(gesture);

    // A press of 0.4 seconds is a tap; one of exactly 1 second is not.
    if (PressUpTimeInterval < PRESS_UP_TIME) {
        if (!HasFullControl()) return;
        MapObject* object = selectMapObject.Get();
        // A tap that can produce objects makes all later changes count as the player's own; see `OwnDeed`.
        if (object && object->BasicData()->canClick) OwnDeed::TakeHold();
        // The exception that matches `PressObject`: of the objects under attack, only ground
        // objects of type `DestroyedByAlly` accept a tap.
        const bool isRock =
            object && object->DestructType() == DestructType::DestroyedByAlly && object->IsGroundObject();
        if (object && (!object->IsUnderAttack() || isRock)) clickMgr->ClickObjectInPeriodTimeLiftUp(finger, *object);
    }
    // Floating objects other than creatures look selected only while the finger is down. They
    // remain in `selectMapObject`.
    if (selectMapObject && selectMapObject->IsFloatingObject() && !selectMapObject->IsMonster()) {
        Mark(*selectMapObject, false);
    }
}

// Moves the chosen object only if the tap hit no other object and the player has full control.
// Otherwise the choice is dropped, except after a tap on a window.
void SceneObjectGestureMgr::TapMap(const Gesture& gesture) {
    const MapObject* chosen = clickMgr->ChoiceMoveMapObject();
    if (chosen && MayBeMoved(*chosen)) {
        if (FingerMgr::Instance()->fingerMgrOperation == None) return;  // a tap on a window keeps the chosen object
        if (!gesture.selection && HasFullControl())
            return clickMgr->ClickToMoveObject(InWorld(gesture.position), nullptr);
    }
    clickMgr->SetChoiceMoveMapObject(nullptr);
}

void SceneObjectGestureMgr::Event_Pinch(FingerMgrOperation, const Gesture&) {
    // Otherwise lifting the fingers after a zoom could count as a tap on the map and move the
    // chosen object.
    clickMgr->SetChoiceMoveMapObject(nullptr);
}

void SceneObjectGestureMgr::Event_MapInitialzeLoadFinish() {
    clickMgr->SetChoiceMoveMapObject(nullptr);
}

void SceneObjectGestureMgr::Event_MapObjectRemove(MapObject& removed) {
    // Without this, a release after the removal would still treat the object as tapped.
    if (selectMapObject == &removed) selectMapObject = nullptr;
    RecycleOutLinesOf(removed);
}
