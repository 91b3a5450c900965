#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/input/gestures.h"
#include "engine/scene/component.h"
#include "map/touch/map_entrances.h"

class MapObject;

/// What a gesture is about.
enum class FingerMgrOperation : int {
    None,  ///< the finger is on a window, the camera is on its way, or gestures are off
    OperationObject,
    OperationMap,
};

/// The one way from fingers to the board: decides whether a gesture means an object, the map or neither, and passes it
/// on with that answer. Taps on the entrances that stand on the map end here.
class FingerMgr : public Component, public MapEntrances {
public:
    using GestureEvent = Event<void(FingerMgrOperation, const Gesture&)>;
    static constinit GestureEvent Event_FingerDown, Event_FingerUp, Event_Drag, Event_Pinch, Event_LongPress;
    /// The player has turned to the board, so menus that lie over it fold up.
    static constinit Event<void()> Event_CloseMoreFeatures;

    static FingerMgr* Instance() { return instance.Get(); }

    void OnFingerDown(const Gesture& gesture);
    void OnFingerUp(const Gesture& gesture);
    void OnDrag(const Gesture& gesture);
    void OnPinch(const Gesture& gesture);
    void OnLongPress(const Gesture& gesture);

    /// While dragging, widgets that stand on the board do not count as windows.
    bool ReturnIsTouchOnWindow(bool isDragging) const;
    bool DisableGestureFunction(bool isDragging) const { return ReturnIsTouchOnWindow(isDragging); }
    /// The ground under it, and the moment, allow the player to touch it.
    static bool JugeObjectStateInGrid(const MapObject& mapObject);

    void Created() override;

    FingerMgrOperation fingerMgrOperation = FingerMgrOperation::None;
    bool disableGesture = false;
    bool draging = false;
    std::string uiResponse;  ///< name of the entrance that the finger has pressed

private:
    void ChooseOperation(SceneObject* selection);
    void Zoom(const Gesture& gesture);

    static constinit Ref<FingerMgr> instance;

    Vec2 pointer;  ///< of the gesture at hand

    BOOST_DESCRIBE_CLASS(FingerMgr, (Component), (disableGesture), (), ())
};
