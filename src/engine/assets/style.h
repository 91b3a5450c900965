#pragma once

#include <boost/json/fwd.hpp>
#include <optional>
#include <string_view>

#include "engine/base/math.h"

/// The one style sheet, content/style.json: the palette, and named sets of values that layouts share.
///     {"colors": {"ink": "#4a3a2c"}, "styles": {"title": {"Label": {"fontSize": 40, "color": "ink"}}}}
class StyleSheet {
public:
    /// "#rrggbb", "#rrggbbaa" or a name of the palette.
    static std::optional<Color> FindColor(std::string_view text);
    /// Null for an unknown name.
    static const boost::json::object* FindStyle(std::string_view name);
};
