/*
 * Passes pointer events to the listener's delegates, along with the object it sits on. An unset
 * drag delegate is skipped, and Get adds a listener where none exists.
 */
#include "features/tutorial/event_trigger_listener.h"

#include "engine/scene/register.h"

static const RegisterClass<EventTriggerListener> registration;

EventTriggerListener& EventTriggerListener::Get(SceneObject& object) {
    return object.GetOrAdd<EventTriggerListener>();
}

void EventTriggerListener::PointerDown(const PointerEvent&) {
    onDown(Object());
}

void EventTriggerListener::Dragged(const PointerEvent& event) {
    if (onDrag) onDrag(Object(), event);
}

void EventTriggerListener::DragEnds(const PointerEvent&) {
    if (onEndDrag) onEndDrag(Object());
}
