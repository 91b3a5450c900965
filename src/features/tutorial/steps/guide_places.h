#pragma once

#include <string_view>

class SceneObject;

/// What the `element` or the `via` of a step's target names: "Window/name", or one of the roles that no fixed name can
/// stand for. Null while it is not shown.
SceneObject* FindGuidePlace(std::string_view name);

/// The button that opens this area of the map that is being played.
SceneObject* FindUnlockButton(int areaId);
