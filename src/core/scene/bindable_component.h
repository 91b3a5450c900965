#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/component.h"

/// Base of windows, rows and panels. Layouts fill their public references by name; these calls do the same again, for
/// somebody who changes a layout while the game runs.
class BindableComponent : public Component {
public:
    /// Gives each reference field of the component the first child of its name, letter case ignored, and logs what it
    /// has bound and what it has not found.
    static void Bind(Component& target, bool includeInactive);
    void BindProperty() { Bind(*this, false); }
    void BindPropertyIncludeInActive() { Bind(*this, true); }

    BOOST_DESCRIBE_CLASS(BindableComponent, (Component), (BindProperty, BindPropertyIncludeInActive), (), ())
};

/// A component's object and everything below it, depth first.
class CacheSceneObject {
public:
    CacheSceneObject(const Component& parent, bool includeInactive);
    /// Letter case ignored; null when there is none.
    SceneObject* GetObj(std::string_view name) const;

    std::vector<SceneObject*> allChilds;
};
