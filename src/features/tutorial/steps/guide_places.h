#pragma once

#include <string_view>

class SceneObject;

/// Finds an object by "Window/name", or by one of the names in `kRoles`. Returns null while the object is not shown.
SceneObject* FindGuidePlace(std::string_view name);

/// Returns the button that unlocks this area of the current map.
SceneObject* FindUnlockButton(int areaId);
