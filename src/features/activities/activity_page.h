#pragma once

#include <string_view>

#include "engine/scene/object.h"

/// Creates a hidden page in `room` from this layout, scaled down if it is too large. Returns null if the layout is
/// missing.
SceneObject* PlaceActivityPage(std::string_view layout, SceneObject& room);

/// Like the function above, but returns the page's component of class `Page`.
template <class Page>
Page* PlaceActivityPage(std::string_view layout, SceneObject& room) {
    SceneObject* page = PlaceActivityPage(layout, room);
    return page ? page->Get<Page>() : nullptr;
}
