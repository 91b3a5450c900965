#pragma once

#include "engine/base/delegate.h"
#include "engine/scene/component.h"
#include "engine/ui/pointer.h"

using VoidDelegate = Delegate<void(SceneObject&)>;

/// Turns what a finger does on an object into plain callbacks.
class EventTriggerListener : public Component, public PointerHandler {
public:
    VoidDelegate onDown;

    /// The object's listener; a new one when it has none.
    static EventTriggerListener& Get(SceneObject& object);

    unsigned PointerUses() const override { return TakesPress; }
    void PointerDown(const PointerEvent& event) override;

    BOOST_DESCRIBE_CLASS(EventTriggerListener, (Component), (), (), ())
};
