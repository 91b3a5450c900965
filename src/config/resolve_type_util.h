#pragma once

#include <any>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"

/// Converts the text of a table cell into a value of the type with the given name. If that fails, logs an error and
/// returns the text. The game does not use this class.
class ResolveTypeUtil {
public:
    /// Converts a cell of the game's tables.
    static std::any GetType(const std::string& type, std::string_view valueObject, const std::string& tableName);
    /// Converts a cell of the server's tables. Returns an empty `std::any` if the cell is empty.
    static std::any GetServerType(const std::string& type, std::string_view obj, const std::string& data, int row);

    static Vec2 Float2Parse(std::string_view value);
    static Vec3 Float3Parse(std::string_view value);
    static std::vector<int> ListParsestring(std::string_view value);
};
