#pragma once

#include "engine/base/fields.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"

/// What a component means to the canvas around it. Searches walk thousands of components, so each class is examined
/// only once.
enum class WindowRole : std::uint8_t {
    Known = 1,
    Canvas = 2,
    AlphaGroup = 4,
    ScrollView = 8,
    Drawable = 16,
    Touchable = 32,
    TouchFilter = 64,
    PointerHandler = 128,
};

std::uint8_t FindWindowRoles(const Component& component);

inline bool Has(const Component& component, WindowRole role) {
    std::uint8_t& roles = component.Class().windowRoles;
    if (roles == 0) roles = FindWindowRoles(component);
    return (roles & static_cast<std::uint8_t>(role)) != 0;
}

/// The first component of an object with this role; T is its class or interface.
template <class T>
T* FindRole(const SceneObject& object, WindowRole role) {
    for (const auto& component : object.Components()) {
        if (!Has(*component, role)) continue;
        if constexpr (std::is_base_of_v<Component, T>) {
            return static_cast<T*>(component.get());
        } else {
            return dynamic_cast<T*>(component.get());
        }
    }
    return nullptr;
}
