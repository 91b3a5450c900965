#pragma once

#include <vector>

#include "engine/base/math.h"

class Camera;
class Canvas;
class SceneObject;

/// A window element under a point.
struct WindowHit {
    SceneObject* object = nullptr;
    Canvas* canvas = nullptr;
    const Camera* camera = nullptr;
    int renderLayer = 0;
};

/// Restricts touches to the canvases for which the function returns true, for example while a dialog blocks everything
/// behind it. Null removes the restriction.
void SetCanvasGate(bool (*isOpen)(const Canvas& canvas));

/// All elements under a screen point that catch touches, front-most first, world canvases included.
std::vector<WindowHit> WindowHitsAt(Vec2 screenPoint);
/// Returns the front-most hit; its object is null if nothing is hit.
WindowHit FirstWindowHit(Vec2 screenPoint);
/// Returns the nearest object, from this one upwards, with a component that takes one of these events (flags of
/// `PointerUse`), or null.
SceneObject* FindTaker(SceneObject* object, unsigned use);
/// Delivers a click to this object, as if it had been pressed and released. Returns false if nothing on it takes
/// clicks.
bool DeliverClick(SceneObject& object, Vec2 screenPoint);
