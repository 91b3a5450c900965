#pragma once

#include <boost/json/fwd.hpp>
#include <optional>
#include <string_view>

#include "engine/base/math.h"

/// The style sheet, content/style.json. It holds the palette, and named sets of values that layouts share:
///     {"colors": {"ink": "#4a3a2c"}, "styles": {"title": {"Label": {"fontSize": 40, "color": "ink"}}}}
class StyleSheet {
public:
    /// Reads "#rrggbb", "#rrggbbaa" or the name of a colour in the palette.
    static std::optional<Color> FindColor(std::string_view text);
    /// Returns a colour of the palette. If there is none with this name, logs an error and returns white.
    static Color GetColor(std::string_view name);
    /// Returns null if there is no such style.
    static const boost::json::object* FindStyle(std::string_view name);
};
