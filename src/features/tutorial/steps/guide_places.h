#pragma once

#include <string_view>

class SceneObject;

/// Finds the object that the `element` or `via` of a step's target names. The name is "Window/name", or a role if the
/// object has no fixed name. Returns null while the object is not shown.
SceneObject* FindGuidePlace(std::string_view name);

/// Returns the button that unlocks this area of the current map.
SceneObject* FindUnlockButton(int areaId);
