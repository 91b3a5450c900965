#pragma once

#include <any>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"

/// Converts the text of a table cell into a value of a named type, for tools that read tables cell by cell. The game
/// does not use it. A cell that does not fit its type is logged and returned as text.
class ResolveTypeUtil {
public:
    /// Returns the value in the game's format.
    static std::any GetType(const std::string& type, std::string_view valueObject, const std::string& tableName);
    /// Returns the value in the server's format. An empty cell gives an empty `std::any`.
    static std::any GetServerType(const std::string& type, std::string_view obj, const std::string& data, int row);

    static Vec2 Float2Parse(std::string_view value);
    static Vec3 Float3Parse(std::string_view value);
    static std::vector<int> ListParsestring(std::string_view value);
};
