#pragma once

#include <string_view>

/// The game's log: each line starts with the local time.
class Debug {
public:
    static void Log(std::string_view message);
    static void LogWarning(std::string_view message);
    static void LogError(std::string_view message);
};
