#pragma once

#include "engine/base/delegate.h"
#include "engine/scene/component.h"
#include "engine/ui/pointer_events.h"

using VoidDelegate = Delegate<void(SceneObject&)>;
using VoidDelegateDrag = Delegate<void(SceneObject&, const PointerEvent&)>;

/// Turns what a finger does on an object into plain callbacks. What has no callback goes on to the objects above it.
class EventTriggerListener : public Component, public PointerHandler {
public:
    VoidDelegate onClick, onPress, onEnter, onExit, onSelect, onUpdateSelect, onBeginDrag, onEndDrag;
    VoidDelegate onDown, onButtonDown, onButtonObjectDown, onUp, onButtonUp, onButtonObjectUp;
    VoidDelegateDrag onDrag;
    bool openPass = false;  ///< a click also reaches the controls below; no layout asks for it today

    /// The object's listener; a new one when it has none.
    static EventTriggerListener& Get(SceneObject& object);
    /// Silences the object's listener.
    static void Des(SceneObject& object);

    unsigned PointerUses() const override;
    void PointerDown(const PointerEvent& event) override;
    void PointerUp(const PointerEvent& event) override;
    void PointerClick(const PointerEvent& event) override;
    void PointerEnter(const PointerEvent&) override { onEnter(Object()); }
    void PointerExit(const PointerEvent&) override { onExit(Object()); }
    void DragBegins(const PointerEvent&) override { onBeginDrag(Object()); }
    void Dragged(const PointerEvent& event) override { onDrag(Object(), event); }
    void DragEnds(const PointerEvent&) override { onEndDrag(Object()); }
    void Selected() override { onSelect(Object()); }
    void StaysSelected() override { onUpdateSelect(Object()); }

    BOOST_DESCRIBE_CLASS(EventTriggerListener, (Component), (openPass), (), ())
};
