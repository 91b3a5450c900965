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

/// Base for components that handle the touches on their object's `TouchBox` themselves, even under a window. Points are
/// world positions, as seen by the camera that shows the object.
class TouchTaker {
public:
    virtual void TouchPressed(Vec3 /*point*/) {}
    virtual void TouchDragged(Vec3 /*point*/) {}
    virtual void TouchReleased(Vec3 /*point*/) {}

protected:
    ~TouchTaker() = default;
};
