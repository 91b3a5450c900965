/*
 * Forwards an object's pointer events to the callbacks set on its listener. `PointerUses` derives
 * the wanted kinds of events from the callbacks that are set, and the handlers call them with the
 * object. `Des` disables the listener but leaves it on the object, so a later `Get` finds it and
 * enables it again.
 */
#include "ui/widgets/event_trigger_listener.h"

#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/hit.h"

template class RegisterClass<EventTriggerListener>;

EventTriggerListener& EventTriggerListener::Get(SceneObject& object) {
    auto& listener = object.GetOrAdd<EventTriggerListener>();
    listener.SetEnabled(true);
    return listener;
}

void EventTriggerListener::Des(SceneObject& object) {
    auto* old = object.Get<EventTriggerListener>();
    if (!old) return;
    old->onClick = old->onEnter = old->onExit = old->onSelect = old->onUpdateSelect = nullptr;
    old->onDown = old->onButtonDown = old->onButtonObjectDown = nullptr;
    old->onUp = old->onButtonUp = old->onButtonObjectUp = old->onBeginDrag = old->onEndDrag = nullptr;
    old->onDrag = nullptr;
    old->SetEnabled(false);
}

unsigned EventTriggerListener::PointerUses() const {
    unsigned uses = TakesNothing;
    if (onDown || onButtonDown || onButtonObjectDown || onUp || onButtonUp || onButtonObjectUp) uses |= TakesPress;
    // `openPass` needs clicks even without `onClick`, because `PointerClick` does the passing on.
    if (onClick || openPass) uses |= TakesClick;
    if (onEnter || onExit) uses |= TakesHover;
    if (onBeginDrag || onDrag || onEndDrag) uses |= TakesDrag;
    if (onSelect || onUpdateSelect) uses |= TakesSelect;
    return uses;
}

void EventTriggerListener::PointerDown(const PointerEvent&) {
    for (const auto* callback : {&onDown, &onButtonDown, &onButtonObjectDown}) (*callback)(Object());
}

void EventTriggerListener::PointerUp(const PointerEvent&) {
    for (const auto* callback : {&onUp, &onButtonUp, &onButtonObjectUp}) (*callback)(Object());
}

void EventTriggerListener::PointerClick(const PointerEvent& event) {
    // Prevents two listeners from passing a click back and forth forever.
    static constinit bool isPassingOn = false;
    onClick(Object());
    if (!openPass || isPassingOn) return;
    // All listeners share this flag, so it must be cleared after the loop, or no click would be
    // passed on again.
    isPassingOn = true;
    for (const WindowHit& hit : WindowHitsAt(event.screenPoint)) {
        // Leaves out this object, whose callback has just run, and the object that the event
        // itself hit.
        if (hit.object == &Object() || event.hit == hit.object) continue;
        Guarded([&] { DeliverClick(*hit.object, event.screenPoint); });
    }
    isPassingOn = false;
}
