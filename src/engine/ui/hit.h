#pragma once

#include <optional>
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

/// Returns all elements under a screen point that catch touches, front-most first. Includes elements on world canvases.
std::vector<WindowHit> WindowHitsAt(Vec2 screenPoint);
/// Returns the front-most hit; its object is null if nothing is hit.
WindowHit FirstWindowHit(Vec2 screenPoint);
/// Returns the object itself or its nearest parent that takes any of the events in `use` (`PointerUse` flags), or null
/// if there is none.
SceneObject* FindTaker(SceneObject* object, unsigned use);
/// Returns the object's middle on the screen if a tap there would click the object. Returns nullopt if the object is
/// covered, or out of sight.
std::optional<Vec2> TapPointOf(const SceneObject& object);
/// Sends `PointerClick` to the object without a press. Returns false if none of the object's components takes clicks.
bool DeliverClick(SceneObject& object, Vec2 screenPoint);
