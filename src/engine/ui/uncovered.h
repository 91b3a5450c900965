#pragma once

#include "engine/base/math.h"

class SceneObject;
struct WindowHit;

/// False if the object has faded away or lets all touches through, so that its disappearance uncovers nothing.
bool HidesSomething(const SceneObject& object);
/// True if an object that has gone was in front of what the finger hits now, and hid it. Parts with less alpha than
/// `opaque` do not count, because the player could see through them.
bool HasUncovered(const SceneObject& gone, const WindowHit& hit, Vec2 point, float opaque);
