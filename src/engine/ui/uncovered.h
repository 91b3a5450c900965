#pragma once

#include "engine/base/math.h"

class SceneObject;
struct WindowHit;

/// False for who has faded away, or let all touches through: that uncovers nothing when it goes.
bool HidesSomething(const SceneObject& object);
/// Whether something that has gone stood in front of what a finger hits now, and hid it. Parts with less alpha than
/// `opaque` hid nothing, for the player could see through them.
bool HasUncovered(const SceneObject& gone, const WindowHit& hit, Vec2 point, float opaque);
