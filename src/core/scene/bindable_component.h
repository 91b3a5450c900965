#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/component.h"

/// Base class of windows, rows and panels. When they are created from a layout, their public references are set to the
/// child objects with the same names. `BindProperty` does this again, for objects that were changed in the running
/// game.
class BindableComponent : public Component {
public:
    /// Sets each public reference field of the component to the first child with the field's name, ignoring case. Logs
    /// which empty fields were set, and for which fields no suitable child was found.
    static void Bind(Component& target, bool includeInactive);
    void BindProperty() { Bind(*this, false); }
    void BindPropertyIncludeInActive() { Bind(*this, true); }

    BOOST_DESCRIBE_CLASS(BindableComponent, (Component), (BindProperty, BindPropertyIncludeInActive), (), ())
};

/// Lists a component's object and all objects below it, depth first, to find them by name.
class CacheSceneObject {
public:
    CacheSceneObject(const Component& parent, bool includeInactive);
    /// Returns the first object of this name, ignoring case, or null if there is none.
    SceneObject* GetObj(std::string_view name) const;

    std::vector<SceneObject*> allChilds;
};
