#pragma once

#include "engine/base/math.h"
#include "engine/base/ref.h"

class Camera;
class SceneObject;

/// An event of a finger or the mouse, as window elements receive it. Points are in pixels.
struct PointerEvent {
    int finger = 0;
    Vec2 screenPoint{};
    Vec2 movement{};           ///< since the last event of this finger
    Vec2 pressPoint{};         ///< where the finger went down
    Ref<SceneObject> hit{};    ///< the front-most object under the finger now
    Ref<SceneObject> press{};  ///< the object that took the press
    Ref<Camera> camera{};      ///< the camera that shows the canvas under the finger
    bool isDrag = false;       ///< a drag has begun
};

/// The events that a component takes. Each event goes to the object that was hit or, if that does not take it, to the
/// nearest parent that does.
enum PointerUse : unsigned {
    TakesNothing = 0,
    TakesPress = 1,
    TakesClick = 2,
    TakesHover = 4,
    TakesDrag = 8,
    TakesSelect = 16
};

/// Base for components that react to pointers.
class PointerHandler {
public:
    /// Returns flags of `PointerUse`, which may change at any time.
    virtual unsigned PointerUses() const = 0;

    virtual void PointerDown(const PointerEvent&) {}
    virtual void PointerUp(const PointerEvent&) {}
    /// Called when the finger is released over the pressed object, unless a drag has begun.
    virtual void PointerClick(const PointerEvent&) {}
    virtual void PointerEnter(const PointerEvent&) {}
    virtual void PointerExit(const PointerEvent&) {}
    virtual void DragBegins(const PointerEvent&) {}
    virtual void Dragged(const PointerEvent&) {}
    virtual void DragEnds(const PointerEvent&) {}
    /// `Selected` is called when the object is pressed, then `StaysSelected` in each frame until another object is
    /// selected.
    virtual void Selected() {}
    virtual void StaysSelected() {}
    virtual void Deselected() {}

protected:
    ~PointerHandler() = default;
};

/// Sends pointer events to window elements. The code that reads the devices calls it for each change of a finger.
class WindowPointers {
public:
    static void Down(int finger, Vec2 screenPoint);
    static void Move(int finger, Vec2 screenPoint);  ///< also the mouse without a pressed button
    static void Up(int finger, Vec2 screenPoint);
    /// Call this after the `Up` of a touch: unlike the mouse, a lifted finger is no longer over anything.
    static void Leave(int finger);
    /// Ends all presses without clicks, for example when the app loses the touches.
    static void Cancel();

    /// The object that gets keys and typed text. Select null to end the selection.
    static SceneObject* Selected();
    static void Select(SceneObject* object);

    /// Pixels that a finger moves before a drag begins.
    static constexpr float kDragThreshold = 10;
};
