#include "engine/scene/component.h"

#include "engine/scene/life.h"

Component::Component() {
    static std::uint32_t made = 0;
    serial = ++made;
}

Component::~Component() = default;

void Component::SetEnabled(bool now) {
    if (enabled == now) return;
    enabled = now;
    if (object) Life::Refresh(*this);
}
