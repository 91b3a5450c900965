#pragma once

#include <boost/json/fwd.hpp>
#include <memory>

struct MapObjectGameData;

// The form in which the cache database keeps balls and what they hold. Old files have it, so names and order stay.

boost::json::object ToSavedObject(const MapObjectGameData& data);
/// What a ball holds: a list of texts, each a saved object.
boost::json::array ToSavedContents(const MapObjectGameData& ball);
/// Throws for a member that is missing or no number.
std::shared_ptr<MapObjectGameData> FromSavedObject(const boost::json::value& saved);
