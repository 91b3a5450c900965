#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>

struct TextHash {
    using is_transparent = void;
    std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};

/// A hash table with text keys. A lookup with a `string_view` creates no string.
template <class T>
using TextMap = std::unordered_map<std::string, T, TextHash, std::equal_to<>>;
