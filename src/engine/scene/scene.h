#pragma once

#include <span>
#include <string>
#include <string_view>

#include "engine/scene/object.h"

/// The loaded scene: all objects without a parent, and everything below them. `Load` replaces the scene at the end of
/// the frame.
class Scene {
public:
    static const std::string& Name();
    static void Load(std::string_view name);

    static std::span<SceneObject* const> Roots();
    /// Keeps this root when another scene is loaded.
    static void KeepForever(SceneObject& root);

    /// Returns the first component of this class in the scene, or null. Skips inactive objects unless `withInactive` is
    /// set.
    template <class T>
    static T* Find(bool withInactive = false) {
        for (SceneObject* root : Roots()) {
            if (T* found = root->GetBelow<T>(withInactive)) return found;
        }
        return nullptr;
    }
    /// Finds an object by its path from a root, such as "WindowRoot/Panel", even if the object is inactive.
    static SceneObject* FindObject(std::string_view path);

    /// Replaces the scene if `Load` was called. The engine calls this at the end of each frame.
    static void ChangeIfAsked();
    /// Sets the function that creates a scene's content from its name. `template.cpp` calls this at the start.
    static void SetLoader(void (*load)(std::string_view name));
};
