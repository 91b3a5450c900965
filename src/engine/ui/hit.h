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

/// Lets only some canvases take touches, as while a window holds all that lies below it; null lets all.
void SetCanvasGate(bool (*isOpen)(const Canvas& canvas));

/// All elements under a screen point that catch touches, front-most first, world canvases included.
std::vector<WindowHit> WindowHitsAt(Vec2 screenPoint);
/// The front-most one; its object is null when nothing is hit.
WindowHit FirstWindowHit(Vec2 screenPoint);
/// The nearest object from this one upwards with a component that takes such events, some of `PointerUse`; null: none.
SceneObject* FindTaker(SceneObject* object, unsigned use);
/// Delivers a click to one given object, as if it had been pressed and released. False when nothing on it takes clicks.
bool DeliverClick(SceneObject& object, Vec2 screenPoint);
