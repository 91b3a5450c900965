#pragma once

#include <boost/json/fwd.hpp>

class SceneObject;

/// Reads the position of an object in a layout: "at", "size", "anchor" and so on. Objects in a canvas get a rectangle.
/// Throws BadJson for invalid values.
void ReadPlace(SceneObject& object, const boost::json::object& layout);
bool IsPlaceKey(std::string_view key);
