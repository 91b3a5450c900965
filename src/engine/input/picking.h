#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/math.h"

class Camera;
class SceneObject;

// Finds objects by their `TouchBox`, even behind windows. To find windows, use engine/ui/hit.h.

constexpr std::uint32_t kAllRenderLayers = ~0u;

/// Returns the front-most object under a screen point, as seen by this camera; null if there is none.
SceneObject* PickAt(const Camera& camera, Vec2 screenPoint, std::uint32_t renderLayers = kAllRenderLayers);
/// Returns all objects under the point, front-most first.
std::vector<SceneObject*> PickAllAt(const Camera& camera, Vec2 screenPoint,
                                    std::uint32_t renderLayers = kAllRenderLayers);

/// Base class of components that receive the touches on their object's `TouchBox`, even if a window covers it. Points
/// are world positions.
class TouchTaker {
public:
    virtual void TouchPressed(Vec3 /*point*/) {}
    virtual void TouchDragged(Vec3 /*point*/) {}
    virtual void TouchReleased(Vec3 /*point*/) {}

protected:
    ~TouchTaker() = default;
};
