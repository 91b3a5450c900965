#pragma once

#include <string_view>

class SceneObject;

/// Finds a visible object by "Window/name". Also finds objects by the special names in `kRoles`, even hidden ones.
/// Returns null if nothing is found.
SceneObject* FindGuidePlace(std::string_view name);

/// Returns the button that unlocks this area of the current map.
SceneObject* FindUnlockButton(int areaId);
