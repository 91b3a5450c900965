#pragma once

#include <boost/json/fwd.hpp>
#include <memory>

struct MapObjectGameData;

// The format in which the cache database stores trophy balls with their contents, and combo balls. It has all described
// members of `MapObjectGameData` except `object_list`; members that were added later are written only if they are set.
// Existing files use it, so the names and order of the members must not change.

boost::json::object ToSavedObject(const MapObjectGameData& data);
/// Returns the contents of a ball as a list of JSON texts, one for each object.
boost::json::array ToSavedContents(const MapObjectGameData& ball);
/// Throws if a member that each file has is missing, or if one has the wrong type.
std::shared_ptr<MapObjectGameData> FromSavedObject(const boost::json::value& saved);
