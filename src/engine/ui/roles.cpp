/*
 * Tests a component against each window class and interface and packs the answers into one byte of
 * flags. `Has` keeps that byte for the whole class, so the answers must depend on the class alone,
 * not on the component's state.
 */
#include "engine/ui/roles.h"

#include "engine/ui/alpha_group.h"
#include "engine/ui/canvas.h"
#include "engine/ui/pointer.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/touchable.h"

std::uint8_t FindWindowRoles(const Component& component) {
    std::uint8_t roles = 0;
    const auto add = [&](WindowRole role, const void* found) {
        if (found) roles |= static_cast<std::uint8_t>(role);
    };
    // Set for every component, because `Has` takes 0 to mean that the class was not examined yet.
    add(WindowRole::Known, &component);
    add(WindowRole::Canvas, dynamic_cast<const Canvas*>(&component));
    add(WindowRole::AlphaGroup, dynamic_cast<const AlphaGroup*>(&component));
    add(WindowRole::ScrollView, dynamic_cast<const ScrollView*>(&component));
    add(WindowRole::Drawable, dynamic_cast<const Drawable*>(&component));
    add(WindowRole::Touchable, dynamic_cast<const Touchable*>(&component));
    add(WindowRole::TouchFilter, dynamic_cast<const TouchFilter*>(&component));
    add(WindowRole::PointerHandler, dynamic_cast<const PointerHandler*>(&component));
    return roles;
}
