/*
 * Receives the raw gestures and decides for each whether it concerns an object, the map or
 * neither, then raises its own event with that decision. The decision is made on the press and
 * kept in `fingerMgrOperation`, which the later drag, long press and release pass on; a pinch
 * makes a new one. Each handler except the long press first stores the position in `pointer`,
 * because the window test reads it from there. `draging` keeps the decision alive until the drag
 * has ended. `uiResponse` carries the name of a pressed entrance from press to release, and a drag
 * in between clears it.
 */
#include "map/touch/finger_mgr.h"

#include <algorithm>

#include "config/rows/map_rows.h"
#include "core/app/global_variable.h"
#include "engine/base/format.h"
#include "engine/draw/layers.h"
#include "engine/input/pointer.h"
#include "engine/scene/register.h"
#include "engine/ui/hit.h"
#include "map/board/board_events.h"
#include "map/board/map_index.h"
#include "map/board/map_kind.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/collect_ball.h"
#include "map/reports/guide_log_up_load.h"
#include "map/touch/click_object_mgr.h"
#include "map/touch/drag_object_mgr.h"

template class RegisterClass<FingerMgr>;

// `constinit` makes these ready before any dynamic initialisation, so code that runs during
// start-up can already use them.
constinit FingerMgr::GestureEvent FingerMgr::Event_FingerDown, FingerMgr::Event_FingerUp, FingerMgr::Event_Drag,
    FingerMgr::Event_Pinch, FingerMgr::Event_LongPress;
constinit Event<void()> FingerMgr::Event_CloseMoreFeatures;
constinit Ref<FingerMgr> FingerMgr::instance;

using enum FingerMgrOperation;

namespace {
constexpr int kChapterWithoutZoom = 2;
constexpr float kFastGlide = 5;  ///< pixels per frame

// Accepts null and returns false for it, so a press that hit nothing needs no check in the
// callers.
bool IsOnLayer(const SceneObject* object, std::string_view layer) {
    return object && RenderLayers().Name(object->Layer()) == layer;
}
MapObject* BoardObjectOf(const SceneObject* selection) {
    const bool isOne = IsOnLayer(selection, "DragObject") || IsOnLayer(selection, "Cloud");
    return isOne ? selection->Get<MapObject>() : nullptr;
}
MapObject* ObjectInHand() {
    return DragObjectMgr::Instance() ? DragObjectMgr::Instance()->dragObject.Get() : nullptr;
}

// The order of the tests matters: `None` is reported as UI even while an object is in hand, and an
// object is named only if the gesture has a target.
void Log(GuideLog_FingerType finger, FingerMgrOperation operation) {
    if (operation == None) return GuideLogUpLoad::GuideLogFinger(finger, GuideLog_TargetType::UI, "");
    const MapObject* object = ObjectInHand();
    if (!object) return GuideLogUpLoad::GuideLogFinger(finger, GuideLog_TargetType::Map, "");
    GuideLogUpLoad::GuideLogFinger(finger, GuideLog_TargetType::MapObject, TextOf(object->Id()));
}
}  // namespace

void FingerMgr::Created() {
    instance = this;
    Gestures::FingerDown().Add(this, &FingerMgr::OnFingerDown);
    Gestures::FingerUp().Add(this, &FingerMgr::OnFingerUp);
    Gestures::Drag().Add(this, &FingerMgr::OnDrag);
    Gestures::Pinch().Add(this, &FingerMgr::OnPinch);
    Gestures::LongPress().Add(this, &FingerMgr::OnLongPress);
}

// Reads `pointer`, so a handler must store the gesture's position before it calls this. While
// dragging, hits on the "UIInGame" layer are skipped, but a window at the same point still counts.
bool FingerMgr::ReturnIsTouchOnWindow(bool isDragging) const {
    if (!isDragging) return FirstWindowHit(pointer).object != nullptr;
    return std::ranges::any_of(WindowHitsAt(pointer),
                               [](const WindowHit& hit) { return !IsOnLayer(hit.object, "UIInGame"); });
}

// Dereferences the data row, so the caller must check `BasicData()` first, as `ChooseOperation`
// does. An object with an empty `area` passes without a look at the cells.
bool FingerMgr::JugeObjectStateInGrid(const MapObject& mapObject) {
    if (MapKind::Current().PlayerControl() == MapKind::Control::None) return false;
    return mapObject.BasicData()->area.empty() || mapObject.JugeObjectMapGridStateCanOperate();
}

void FingerMgr::OnFingerDown(const Gesture& gesture) {
    pointer = gesture.position;
    uiResponse.clear();
    const auto* camera = CameraGestureMgr::Instance();
    // If gestures are disabled, the window test is skipped, and so no tap is logged either.
    const bool isOnWindow = !disableGesture && ReturnIsTouchOnWindow(false);
    if (isOnWindow) Log(GuideLog_FingerType::Tap, None);
    if (disableGesture || isOnWindow || (camera && camera->isCameraMoving)) {
        // Listeners get no `Event_FingerDown` in this case. The later events of the same touch
        // still reach them, with `None`, unless gestures are disabled.
        fingerMgrOperation = None;
        return;
    }
    // A finger that stops a fast glide is not aimed at the object that happens to pass under it.
    const bool stopsGlide =
        camera && camera->shouldMoveAfterDragEnd && Length(camera->dragEndDeltaMove) > Gestures::PixelsOf(kFastGlide);
    // Passing null hides whatever was hit, so a second finger or a stopped glide can neither pick
    // an object, collect a ball nor press an entrance. The operation becomes `OperationMap`.
    ChooseOperation(TouchCount() > 1 || stopsGlide ? nullptr : gesture.selection.Get());
    Event_FingerDown(fingerMgrOperation, gesture);
    if (fingerMgrOperation == OperationMap) {
        GuideLogUpLoad::GuideLogFinger(GuideLog_FingerType::Tap, GuideLog_TargetType::Map, "");
    }
}

void FingerMgr::ChooseOperation(SceneObject* selection) {
    if (IsOnLayer(selection, "UIInGame")) {
        if (!IsEntrance(selection->Name())) return;
        uiResponse = selection->Name();
    }
    // The default from here on. An entrance also gets it, so a drag that starts on a building
    // moves the map, while a release without a drag counts as a tap.
    fingerMgrOperation = OperationMap;
    if (IsOnLayer(selection, "CollectBall")) {
        Event_CloseMoreFeatures();
        // The ball is collected on the press itself, not on the release.
        if (auto* article = selection->Get<CollectBall>()) article->UnloadingMapObject();
        return;
    }
    // If no listener answers `mayTouch`, touching is allowed. An object that fails one of the
    // tests below is treated as part of the map.
    const MapObject* object = BoardEvents::mayTouch().value_or(true) ? BoardObjectOf(selection) : nullptr;
    if (!object || !object->BasicData() || !object->IsCanBeSelected() || !JugeObjectStateInGrid(*object)) return;
    Event_CloseMoreFeatures();
    fingerMgrOperation = OperationObject;
}

void FingerMgr::OnFingerUp(const Gesture& gesture) {
    pointer = gesture.position;
    if (disableGesture) return;
    // Takes the name and clears it in one step, so one press can open an entrance only once, even
    // if a listener below starts something new.
    const std::string pressed = std::exchange(uiResponse, {});
    if (!pressed.empty() && IsOnLayer(gesture.selection.Get(), "UIInGame")) BoardEvents::entranceTapped(pressed);
    Event_FingerUp(fingerMgrOperation, gesture);
    // During a drag the operation must survive the release, because the `Ended` phase may come
    // afterwards and passes it on.
    if (!draging) fingerMgrOperation = None;
}

void FingerMgr::OnDrag(const Gesture& gesture) {
    pointer = gesture.position;
    uiResponse.clear();
    Event_CloseMoreFeatures();
    // In a raid, a drag that begins on one of the opponent's objects moves the map. The operation is `None` if the drag
    // began on a window, such as a creature's card, with an object behind it.
    if (MapKind::Current().PlayerControl() != MapKind::Control::Full && fingerMgrOperation != None && !ObjectInHand() &&
        !ReturnIsTouchOnWindow(false)) {
        const MapObject* object = BoardObjectOf(gesture.selection.Get());
        if (object && !object->IsMonster()) fingerMgrOperation = OperationMap;
    }
    // Handled before the check of `disableGesture`, so a drag that was under way when gestures
    // were disabled still reaches its end and `draging` is reset.
    if (gesture.phase == GesturePhase::Ended) {
        // Must come before the event: a listener may let go of the object, and the log could then
        // no longer name it.
        Log(GuideLog_FingerType::DragEnd, fingerMgrOperation);
        Event_Drag(fingerMgrOperation, gesture);
        draging = false;
        return;
    }
    if (disableGesture) return;
    Event_Drag(fingerMgrOperation, gesture);
    if (gesture.phase != GesturePhase::Started) return;
    draging = true;
    if (auto* taps = ClickObjectMgr::Instance()) taps->downGrid = nullptr;
    Log(GuideLog_FingerType::DragStart, fingerMgrOperation);
}

void FingerMgr::OnPinch(const Gesture& gesture) {
    const FingerMgrOperation before = fingerMgrOperation;
    // `Zoom` overwrites the operation, which is why it was saved above.
    Zoom(gesture);
    // Zooming with the mouse wheel must not end a drag.
    if (draging) fingerMgrOperation = before;
}

void FingerMgr::Zoom(const Gesture& gesture) {
    pointer = gesture.position;
    // Each early return below leaves `None` behind, so the rest of the touch has no target unless
    // a drag is in progress.
    fingerMgrOperation = None;
    if (MapIndex::CurrentChapterIndex == kChapterWithoutZoom) return;
    uiResponse.clear();
    Event_CloseMoreFeatures();
    if (disableGesture) return;
    if (ReturnIsTouchOnWindow(false)) return Log(GuideLog_FingerType::Zoom_Out, None);
    fingerMgrOperation = OperationMap;
    Event_Pinch(OperationMap, gesture);
    // The field is public, so a listener may have set it to `None` during the event. Nothing is
    // logged then.
    if (fingerMgrOperation != None) Log(GuideLog_FingerType::Zoom_Out, OperationMap);
}

void FingerMgr::OnLongPress(const Gesture& gesture) {
    if (disableGesture) return;
    // Raised for `None` too, so listeners must check the operation themselves.
    Event_LongPress(fingerMgrOperation, gesture);
    Log(GuideLog_FingerType::LongTap, fingerMgrOperation);
}
