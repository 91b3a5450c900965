#pragma once

#include "engine/scene/component.h"

class Canvas;
class MapObject;
class UIBase;
struct Gesture;
enum class FingerMgrOperation : int;

/// Shows the widget's canvas on the board, and returns the canvas.
Canvas& ShowOnBoard(SceneObject& widget);

/// True to give the island's buttons an alternative look. A base class of `DebugUI`.
struct ButtonLook {
    static constinit inline bool MSReplace = false;
};

/// A small panel with a button over an object of the island. It closes when the player touches anything else, or when a
/// window opens.
class ObjectPopup : public Component {
public:
    void TurnedOn() override;
    void TurnedOff() override;

    Ref<MapObject> mapobject;
    Ref<SceneObject> normolSceneObject;
    Ref<SceneObject> sPImageSceneObject;  ///< shown instead of `normolSceneObject` if `ButtonLook::MSReplace` is true

    BOOST_DESCRIBE_CLASS(ObjectPopup, (Component), (normolSceneObject, sPImageSceneObject), (), ())

protected:
    void OpenOver(MapObject& owner);
    /// Returns the panel to its pool.
    virtual void Close() = 0;

private:
    void OnGesture(FingerMgrOperation, const Gesture&) { Close(); }
    void OnFingerDown(FingerMgrOperation operation, const Gesture& gesture);
    void OnWindowShown(UIBase& window);
    void OnObjectRemoved(MapObject& removed);
};
