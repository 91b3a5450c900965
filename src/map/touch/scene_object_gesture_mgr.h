#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "map/touch/object_outlines.h"

class ClickObjectMgr;
class DoubleClickMgr;
class DragObjectMgr;
struct Gesture;
enum class FingerMgrOperation : int;

/// Handles the player's gestures on objects of the board. A press selects an object; a tap or a drag may follow.
class SceneObjectGestureMgr : public Component, public ObjectOutlines {
public:
    /// A press of this many seconds is no longer a tap.
    static constexpr float PRESS_UP_TIME = 1;

    static SceneObjectGestureMgr* Instance() { return instance.Get(); }

    void Event_FingerDown(FingerMgrOperation operation, const Gesture& gesture);
    void Event_OnDrag(FingerMgrOperation operation, const Gesture& gesture);
    void Event_FingerUp(FingerMgrOperation operation, const Gesture& gesture);
    void Event_Pinch(FingerMgrOperation operation, const Gesture& gesture);
    void Event_MapInitialzeLoadFinish();

    /// Cancels the current tap or drag, so that it does not change the board. Called when the connection is lost, and
    /// when the fight of a raid begins.
    static void LetGo();

    void Created() override;
    void Step(float seconds) override;
    void AppFocused(bool focused) override;

private:
    void PressMap(Vec3 finger);
    void PressObject(SceneObject& selection, Vec3 finger, const Gesture& press);
    void BeginDrag(Vec2 screenPoint);
    void Carry(Vec2 screenPoint);
    void GoOnDragging(const Gesture& gesture);
    void EndDrag(Vec3 position);
    bool IsDragging() const;
    void TapMap(const Gesture& gesture);
    void Deselect();
    void Event_MapObjectRemove(MapObject& removed);

    static constinit Ref<SceneObjectGestureMgr> instance;

    Ref<ClickObjectMgr> clickMgr;
    Ref<DoubleClickMgr> doubleClickMgr;
    Ref<DragObjectMgr> dragMgr;
    Ref<MapObject> selectMapObject;
    /// seconds since the last press on an object; set above `PRESS_UP_TIME` if this press can no longer become a tap
    float PressUpTimeInterval = 0;
    Vec2 dragPoint;  ///< screen position of the finger
    Vec3 dragPlace;  ///< world position of the finger

    BOOST_DESCRIBE_CLASS(SceneObjectGestureMgr, (Component), (), (), ())
};
