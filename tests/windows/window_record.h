#pragma once

#include <string>

#include "engine/scene/object.h"

/// Describes what the game's code has made of a window's layout: one line for each object that has another text,
/// picture or colour than in the layout, that was shown, hidden or added, or that is a button without an effect.
std::string RecordOf(const SceneObject& window, const SceneObject& layout);
