#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/input/gestures.h"
#include "engine/scene/component.h"
#include "map/touch/map_entrances.h"

class MapObject;

/// The target of a gesture.
enum class FingerMgrOperation : int {
    None,  ///< no gesture, or the finger is on a window, the camera is moving or gestures are disabled
    OperationObject,
    OperationMap,
};

/// Decides whether a gesture is meant for an object, the map or neither, and passes it on. Also handles taps on the
/// buildings of `MapEntrances`.
class FingerMgr : public Component, public MapEntrances {
public:
    using GestureEvent = Event<void(FingerMgrOperation, const Gesture&)>;
    static constinit GestureEvent Event_FingerDown, Event_FingerUp, Event_Drag, Event_Pinch, Event_LongPress;
    /// Raised when the player presses an object on the board, drags or zooms, so that open menus can close.
    static constinit Event<void()> Event_CloseMoreFeatures;

    static FingerMgr* Instance() { return instance.Get(); }

    void OnFingerDown(const Gesture& gesture);
    void OnFingerUp(const Gesture& gesture);
    void OnDrag(const Gesture& gesture);
    void OnPinch(const Gesture& gesture);
    void OnLongPress(const Gesture& gesture);

    /// Returns true if the finger is on a window. Ignores widgets on the board if `isDragging` is true.
    bool ReturnIsTouchOnWindow(bool isDragging) const;
    bool DisableGestureFunction(bool isDragging) const { return ReturnIsTouchOnWindow(isDragging); }
    /// Returns true if the player may touch the object: all its cells must be cured, and no raid battle may be in
    /// progress.
    static bool JugeObjectStateInGrid(const MapObject& mapObject);

    void Created() override;

    FingerMgrOperation fingerMgrOperation = FingerMgrOperation::None;
    bool disableGesture = false;
    bool draging = false;
    std::string uiResponse;  ///< name of the entrance that was pressed

private:
    void ChooseOperation(SceneObject* selection);
    void Zoom(const Gesture& gesture);

    static constinit Ref<FingerMgr> instance;

    Vec2 pointer;  ///< screen position of the current gesture

    BOOST_DESCRIBE_CLASS(FingerMgr, (Component), (disableGesture), (), ())
};
