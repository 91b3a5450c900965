/*
 * Puts widgets on the board's canvas and runs the small panels that open over objects. `OpenOver`
 * attaches a panel to its owner and moves the camera if the panel's top would be covered. While
 * turned on, the panel listens to touches, windows and removed objects, and nearly all of these
 * lead to `Close`, which the derived class supplies.
 */
#include "map/objects/widgets/board_canvas.h"

#include "engine/draw/camera.h"
#include "engine/ui/canvas.h"
#include "engine/ui/rectangle.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "map/touch/finger_mgr.h"
#include "ui/windows/ui_base.h"
#include "ui/windows/ui_mgr.h"

// The widget must have a `Canvas`. Without a camera manager the canvas keeps the camera it had.
Canvas& ShowOnBoard(SceneObject& widget) {
    Canvas& canvas = *widget.Get<Canvas>();
    if (const auto* cameras = CameraGestureMgr::Instance()) canvas.SetCamera(cameras->gameCamera.Get());
    return canvas;
}

namespace {
/// Moves the camera if the panel would be hidden behind the currency bars at the top of the screen.
void ShowBelowCounters(const SceneObject& panel) {
    constexpr float kCounters = 0.13f;  // the fraction of the screen's height that the bars cover
    auto* camera = CameraGestureMgr::Instance();
    if (!camera || CameraGestureMgr::IsHeldByGuide()) return;
    // The view is two half heights tall, hence the factor 2. With the camera at y 10 and a half
    // height of 5, the top is at 15, the bars cover 1.3, and `free` is 13.7. A panel that reaches
    // 14.2 moves the camera up by 0.5.
    const float free = camera->CameraPosition().y + camera->CameraOrthoHalfHeight() * (1 - 2 * kCounters);
    const float hidden = panel.ToWorld(panel.BoundsOfAll().Max()).y - free;
    if (hidden > 0) camera->MoveCamera(camera->CameraPosition() + Vec3(0, hidden), 0.2f);
}
}  // namespace

void ObjectPopup::OpenOver(MapObject& owner) {
    mapobject = &owner;
    Object().SetParent(owner.tipMountPosition ? owner.tipMountPosition.Get() : &owner.Object(), Keep::Local);
    Object().SetLocalPosition({});
    Object().SetLocalScale({0.01f, 0.01f, 0.01f});
    ShowOnBoard(Object());
    normolSceneObject->SetActive(!ButtonLook::MSReplace);
    sPImageSceneObject->SetActive(ButtonLook::MSReplace);
    // Comes last, because it measures the panel at its final place and scale, with the right
    // picture active.
    ShowBelowCounters(Object());
}

void ObjectPopup::TurnedOn() {
    FingerMgr::Event_Drag.Add(this, &ObjectPopup::OnGesture);
    FingerMgr::Event_Pinch.Add(this, &ObjectPopup::OnGesture);
    FingerMgr::Event_FingerDown.Add(this, &ObjectPopup::OnFingerDown);
    UIMgr::Event_UIShow.Add(this, &ObjectPopup::OnWindowShown);
    MapMgr::Event_MapObjectRemove.Add(this, &ObjectPopup::OnObjectRemoved);
}

// Must undo each subscription of `TurnedOn`, or a panel back in its pool would still react to
// touches.
void ObjectPopup::TurnedOff() {
    FingerMgr::Event_Drag.RemoveOwner(this);
    FingerMgr::Event_Pinch.RemoveOwner(this);
    FingerMgr::Event_FingerDown.RemoveOwner(this);
    UIMgr::Event_UIShow.RemoveOwner(this);
    MapMgr::Event_MapObjectRemove.RemoveOwner(this);
}

void ObjectPopup::OnObjectRemoved(MapObject& removed) {
    if (mapobject == &removed) Close();
}

void ObjectPopup::OnFingerDown(FingerMgrOperation operation, const Gesture& gesture) {
    if (operation == FingerMgrOperation::OperationObject) return;
    // Stay open if the finger is on the panel, so that the player can press its button.
    const Camera* camera = Object().Get<Canvas>()->GetCamera();
    // Without a camera the touch cannot be placed on the panel, so it counts as outside and closes
    // it.
    const auto touched = camera ? camera->ScreenToLocal(gesture.position, Object()) : std::nullopt;
    if (!touched || !Object().BoundsOfAll().Contains(*touched)) Close();
}

void ObjectPopup::OnWindowShown(UIBase& window) {
    // The reconnect window may appear without any action of the player, so it leaves the panel
    // open.
    if (window.Name() != "AutoReconnectUI") Close();
}
