#pragma once

#include "engine/base/delegate.h"
#include "engine/scene/component.h"
#include "engine/ui/pointer.h"

using VoidDelegate = Delegate<void(SceneObject&)>;
using VoidDelegateDrag = Delegate<void(SceneObject&, const PointerEvent&)>;

/// Turns what a finger does on an object into plain callbacks.
class EventTriggerListener : public Component, public PointerHandler {
public:
    VoidDelegate onDown, onEndDrag;
    VoidDelegateDrag onDrag;
    bool openPass = false;  ///< a click also reaches the controls below

    /// The object's listener; a new one when it has none.
    static EventTriggerListener& Get(SceneObject& object);

    unsigned PointerUses() const override { return onDrag ? TakesDrag : TakesPress; }  // STUB: takes no clicks yet
    void PointerDown(const PointerEvent& event) override;
    void Dragged(const PointerEvent& event) override;
    void DragEnds(const PointerEvent& event) override;

    BOOST_DESCRIBE_CLASS(EventTriggerListener, (Component), (), (), ())
};
