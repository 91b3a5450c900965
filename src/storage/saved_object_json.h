#pragma once

#include <boost/json/fwd.hpp>
#include <memory>

struct MapObjectGameData;

// The format in which the cache database stores balls and their contents. Old files use it, so names and order must not
// change.

boost::json::object ToSavedObject(const MapObjectGameData& data);
/// Returns the contents of a ball as a list of texts, each of which is a saved object.
boost::json::array ToSavedContents(const MapObjectGameData& ball);
/// Throws if a member is missing or has the wrong type.
std::shared_ptr<MapObjectGameData> FromSavedObject(const boost::json::value& saved);
