#pragma once

#include <string_view>

class ResultTable;

/// The player's cache database.
class LocalCache {
public:
    static ResultTable LoadTable(std::string_view name);
};
