#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/math.h"

class Camera;
class SceneObject;

// Finds objects by their TouchBox. Windows do not stand in the way; ask engine/ui/hit.h for those.

constexpr std::uint32_t kAllRenderLayers = ~0u;

/// The front-most object under a screen point, as this camera shows it; null when there is none.
SceneObject* PickAt(const Camera& camera, Vec2 screenPoint, std::uint32_t renderLayers = kAllRenderLayers);
/// All of them, front-most first.
std::vector<SceneObject*> PickAllAt(const Camera& camera, Vec2 screenPoint,
                                    std::uint32_t renderLayers = kAllRenderLayers);

/// For components next to a TouchBox that want the fingers on it for themselves, also under a window. Points are in the
/// world of the camera that shows the object.
class TouchTaker {
public:
    virtual void TouchPressed(Vec3 /*point*/) {}
    virtual void TouchDragged(Vec3 /*point*/) {}
    virtual void TouchReleased(Vec3 /*point*/) {}

protected:
    ~TouchTaker() = default;
};
