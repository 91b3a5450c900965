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
    Ref<Camera> camera{};      ///< camera of the canvas under the finger; does not change during a drag
    bool isDrag = false;       ///< true once the press has become a drag
};

/// Kinds of events that a component can take. An event goes to the object that was hit or, if that object does not take
/// this kind, to its nearest parent that does.
enum PointerUse : unsigned {
    TakesNothing = 0,
    TakesPress = 1,
    TakesClick = 2,
    TakesHover = 4,
    TakesDrag = 8,
    TakesSelect = 16
};

/// Base for components that react to fingers and the mouse.
class PointerHandler {
public:
    /// Returns the `PointerUse` flags of the events that the component takes now. The result may change at any time.
    virtual unsigned PointerUses() const = 0;

    virtual void PointerDown(const PointerEvent&) {}
    virtual void PointerUp(const PointerEvent&) {}
    /// Called when the finger is released over the pressed object. Not called after a drag, or if the object has
    /// visibly changed since the press (see `Glance`).
    virtual void PointerClick(const PointerEvent&) {}
    virtual void PointerEnter(const PointerEvent&) {}
    virtual void PointerExit(const PointerEvent&) {}
    virtual void DragBegins(const PointerEvent&) {}
    virtual void Dragged(const PointerEvent&) {}
    virtual void DragEnds(const PointerEvent&) {}
    /// `Selected` is called when the object is selected, usually by a press, then `StaysSelected` in each frame until
    /// `Deselected`.
    virtual void Selected() {}
    virtual void StaysSelected() {}
    virtual void Deselected() {}

protected:
    ~PointerHandler() = default;
};

/// Sends pointer events to window elements. The input code calls `Down`, `Move` and `Up` for each finger and the mouse.
class WindowPointers {
public:
    static void Down(int finger, Vec2 screenPoint);
    static void Move(int finger, Vec2 screenPoint);  ///< also called for the mouse while no button is pressed
    static void Up(int finger, Vec2 screenPoint);
    /// Call this after `Up` for a finger, but not for the mouse, which still points at the object.
    static void Leave(int finger);
    /// Releases all fingers and the mouse without clicks, for example when the game's window is hidden.
    static void Cancel();

    /// The selected object, for example a text input that is being edited, or null. Select null to end the selection.
    static SceneObject* Selected();
    static void Select(SceneObject* object);

    /// Pixels that a finger moves before a drag begins.
    static constexpr float kDragThreshold = 10;
};
