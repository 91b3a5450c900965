#pragma once

#include <string_view>

#include "engine/scene/object.h"

/// Creates a page from the layout of this name inside `room`, hidden, and scaled down if it is too large. Logs a
/// missing layout and returns null.
SceneObject* PlaceActivityPage(std::string_view layout, SceneObject& room);

/// Creates the page in the same way, but returns its component of class `Page`.
template <class Page>
Page* PlaceActivityPage(std::string_view layout, SceneObject& room) {
    SceneObject* page = PlaceActivityPage(layout, room);
    return page ? page->Get<Page>() : nullptr;
}
