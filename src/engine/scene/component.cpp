/*
 * Numbers components as they are created, and reports changes of `enabled` to Life.
 */
#include "engine/scene/component.h"

#include "engine/scene/life.h"
#include "engine/scene/object.h"

Component::Component() {
    static std::uint32_t made = 0;
    serial = ++made;
}

Component::~Component() = default;

std::string Component::NameInLog() const {
    return object ? object->Name() + "/" + info->name : "";
}

void Component::SetEnabled(bool now) {
    if (enabled == now) return;
    enabled = now;
    // Before the component has an object, only the flag changes.
    if (object) Life::Refresh(*this);
}
