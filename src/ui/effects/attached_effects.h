#pragma once

#include <string_view>

#include "core/basics/point.h"

class SceneObject;

/// Remembers which effects are attached to scene objects, their owners, and to cells of the board.
class AttachedEffects {
public:
    /// Lets the object draw a trail, even if it already has another effect.
    static void PlayTrailVFX(SceneObject& parent, std::string_view sortingLayerName);
    static void RemoveTrailVFX(SceneObject* parent);

protected:
    using Owner = Ref<SceneObject>;

    // An object has at most one effect here.
    static bool HasEffect(const Owner& owner);
    static SceneObject* EffectOf(const Owner& owner);  ///< null if there is none, or if it no longer exists
    static void Attach(const Owner& owner, SceneObject* effect);
    /// Removes the owner's effect, unless it has another name.
    static void Detach(const Owner& owner, std::string_view effectName);

    enum class OnCell : int { Smoke, Forest };
    static void Attach(OnCell kind, Point cell, SceneObject* effect);
    static void Detach(OnCell kind, Point cell);

    static void ForgetOwners();
};
