#pragma once

#include "engine/base/delegate.h"
#include "engine/scene/component.h"
#include "engine/ui/pointer_events.h"

using VoidDelegate = Delegate<void(SceneObject&)>;
using VoidDelegateDrag = Delegate<void(SceneObject&, const PointerEvent&)>;

/// Calls callbacks for an object's pointer events. The parent objects get the kinds of events (press, click, hover,
/// drag, selection) for which no callback is set.
class EventTriggerListener : public Component, public PointerHandler {
public:
    VoidDelegate onPress;  ///< never called; use `onDown`
    VoidDelegate onClick, onEnter, onExit, onSelect, onUpdateSelect, onBeginDrag, onEndDrag;
    VoidDelegate onDown, onButtonDown, onButtonObjectDown, onUp, onButtonUp, onButtonObjectUp;
    VoidDelegateDrag onDrag;
    bool openPass = false;  ///< true to pass clicks on to the controls below; not used at present

    /// Returns the object's listener, or adds one if there is none.
    static EventTriggerListener& Get(SceneObject& object);
    /// Removes all callbacks from the object's listener and disables it.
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
