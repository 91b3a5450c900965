#pragma once

#include <span>
#include <string>
#include <string_view>

#include "engine/scene/object.h"

/// The loaded scene, which consists of all objects without a parent. Load replaces it at the end of the frame.
class Scene {
public:
    static const std::string& Name();
    static void Load(std::string_view name);

    static std::span<SceneObject* const> Roots();
    /// Keeps this root when another scene is loaded.
    static void KeepForever(SceneObject& root);

    /// The first component of this class anywhere in the scene. Skips inactive objects unless `withInactive` is set.
    template <class T>
    static T* Find(bool withInactive = false) {
        for (SceneObject* root : Roots()) {
            if (T* found = root->GetBelow<T>(withInactive)) return found;
        }
        return nullptr;
    }
    /// Finds an object by the name of a root or a path from there ("WindowRoot/Panel"), even if it is inactive.
    static SceneObject* FindObject(std::string_view path);

    /// Replaces the scene if `Load` was called. The engine calls this at the end of each frame.
    static void ChangeIfAsked();
    /// Sets the function that creates a scene's content from its name. `template.cpp` calls this at the start.
    static void SetLoader(void (*load)(std::string_view name));
};
