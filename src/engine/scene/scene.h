#pragma once

#include <span>
#include <string>
#include <string_view>

#include "engine/scene/object.h"

/// The loaded scene: the objects without a parent. Loading another one by name replaces it at the end of the frame.
class Scene {
public:
    static const std::string& Name();
    static void Load(std::string_view name);

    static std::span<SceneObject* const> Roots();
    /// The root stays when another scene is loaded.
    static void KeepForever(SceneObject& root);

    /// The first component of this class anywhere in the loaded scene; inactive ones only on request.
    template <class T>
    static T* Find(bool withInactive = false) {
        for (SceneObject* root : Roots()) {
            if (T* found = root->GetBelow<T>(withInactive)) return found;
        }
        return nullptr;
    }
    /// By name or path of a root ("WindowRoot/Panel"), inactive ones included.
    static SceneObject* FindObject(std::string_view path);

    /// The engine's end of frame calls it.
    static void ChangeIfAsked();
    /// How a scene's content is made from its name; the template folder sets it.
    static void SetLoader(void (*load)(std::string_view name));
};
