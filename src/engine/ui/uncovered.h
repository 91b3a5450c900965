#pragma once

#include "engine/base/math.h"

class SceneObject;
struct WindowHit;

/// True if the object can cover what is behind it. False if an `AlphaGroup` makes it invisible or lets touches through.
bool HidesSomething(const SceneObject& object);
/// True if `gone`, an object that has disappeared, covered what is now at this point. Parts of `gone` with an alpha up
/// to `opaque` do not count.
bool HasUncovered(const SceneObject& gone, const WindowHit& hit, Vec2 point, float opaque);
