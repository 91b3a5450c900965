#pragma once

#include <any>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"

/// In no layout today. For tools that read tables cell by cell: turns the text of a cell into a value of a named type.
/// A cell that does not fit its type is logged and comes back as text.
class ResolveTypeUtil {
public:
    /// The value as the game keeps it.
    static std::any GetType(const std::string& type, std::string_view valueObject, const std::string& tableName);
    /// The value as servers keep it; nothing for an empty cell.
    static std::any GetServerType(const std::string& type, std::string_view obj, const std::string& data, int row);

    static Vec2 Float2Parse(std::string_view value);
    static Vec3 Float3Parse(std::string_view value);
    static std::vector<int> ListParsestring(std::string_view value);
};
