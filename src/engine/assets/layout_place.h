#pragma once

#include <boost/json/fwd.hpp>

class SceneObject;

/// Sets an object's position, size, angle and scale from its layout. Adds a `Rectangle` to objects in a canvas. Throws
/// BadJson for invalid values.
void ReadPlace(SceneObject& object, const boost::json::object& layout);
bool IsPlaceKey(std::string_view key);
