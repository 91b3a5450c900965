#pragma once

#include <boost/json/fwd.hpp>

class SceneObject;

/// Reads where an object of a layout stands: "at", "size", "anchor" and so on. What stands in a canvas gets a
/// rectangle. Throws BadJson for a value of the wrong form.
void ReadPlace(SceneObject& object, const boost::json::object& layout);
bool IsPlaceKey(std::string_view key);
