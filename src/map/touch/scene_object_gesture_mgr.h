#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "map/touch/object_outlines.h"

class ClickObjectMgr;
class DoubleClickMgr;
class DragObjectMgr;
struct Gesture;
enum class FingerMgrOperation : int;

/// What the player's finger does to the objects of the board: it selects at the press, and then taps or drags.
class SceneObjectGestureMgr : public Component, public ObjectOutlines {
public:
    /// A press that lasts so long is no tap.
    static constexpr float PRESS_UP_TIME = 1;

    static SceneObjectGestureMgr* Instance() { return instance.Get(); }

    void Event_FingerDown(FingerMgrOperation operation, const Gesture& gesture);
    void Event_OnDrag(FingerMgrOperation operation, const Gesture& gesture);
    void Event_FingerUp(FingerMgrOperation operation, const Gesture& gesture);
    void Event_Pinch(FingerMgrOperation operation, const Gesture& gesture);
    void Event_MapInitialzeLoadFinish();

    /// Ends the touch that is under way, before it has changed the board.
    static void LetGo();

    void Created() override;
    void Step(float seconds) override;
    void AppPaused(bool paused) override;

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
    float PressUpTimeInterval = 0;  ///< since the last press on an object
    Vec2 dragPoint;                 ///< of the finger on the screen
    Vec3 dragPlace;                 ///< and in the world

    BOOST_DESCRIBE_CLASS(SceneObjectGestureMgr, (Component), (), (), ())
};
