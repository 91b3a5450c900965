#pragma once

#include "engine/base/math.h"
#include "engine/base/ref.h"

class Camera;
class SceneObject;

/// What a window element hears of a finger or the mouse. Points are in pixels.
struct PointerEvent {
    int finger = 0;
    Vec2 screenPoint{};
    Vec2 movement{};           ///< since the last event of this finger
    Vec2 pressPoint{};         ///< where the finger went down
    Ref<SceneObject> hit{};    ///< the front-most object under the finger now
    Ref<SceneObject> press{};  ///< what took the press
    Ref<Camera> camera{};      ///< shows the canvas that was hit
    bool isDrag = false;       ///< a drag has begun
};

/// Which events a component takes; an event goes to the nearest object, from the hit one upwards, that takes it.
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
    /// Some of PointerUse; may change at any time.
    virtual unsigned PointerUses() const = 0;

    virtual void PointerDown(const PointerEvent&) {}
    virtual void PointerUp(const PointerEvent&) {}
    /// Released over the pressed object, and no drag has begun.
    virtual void PointerClick(const PointerEvent&) {}
    virtual void PointerEnter(const PointerEvent&) {}
    virtual void PointerExit(const PointerEvent&) {}
    virtual void DragBegins(const PointerEvent&) {}
    virtual void Dragged(const PointerEvent&) {}
    virtual void DragEnds(const PointerEvent&) {}
    /// The last press went to this object; each frame until another one is selected.
    virtual void Selected() {}
    virtual void StaysSelected() {}
    virtual void Deselected() {}

protected:
    ~PointerHandler() = default;
};

/// Brings pointer events to window elements. Whoever reads the devices calls it once for each change of a finger.
class WindowPointers {
public:
    static void Down(int finger, Vec2 screenPoint);
    static void Move(int finger, Vec2 screenPoint);  ///< also the mouse without a pressed button
    static void Up(int finger, Vec2 screenPoint);
    /// A touch ends over nothing, while the mouse stays where it is: call this after the Up of a touch.
    static void Leave(int finger);
    /// Ends everything that is pressed, without clicks; for lost fingers.
    static void Cancel();

    /// The selected object hears keys and text; none ends the selection.
    static SceneObject* Selected();
    static void Select(SceneObject* object);

    /// Pixels that a finger moves before a drag begins.
    static constexpr float kDragThreshold = 10;
};
