#pragma once

#include <string_view>

#include "engine/scene/object.h"

/// Places the layout of this name in the room, shrunk if it is too large for it. A missing layout is logged and gives
/// null.
SceneObject* PlaceActivityPage(std::string_view layout, SceneObject& room);

/// Places a page whose class is known; it begins hidden.
template <class Page>
Page* PlaceActivityPage(std::string_view layout, SceneObject& room) {
    SceneObject* page = PlaceActivityPage(layout, room);
    return page ? page->Get<Page>() : nullptr;
}
