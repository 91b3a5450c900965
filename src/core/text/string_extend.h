#pragma once

#include <string>
#include <string_view>

/// Cuts texts.
class StringExtend {
public:
    /// Returns the first `byteLength` bytes of the text. The character that reaches this limit is kept whole, so the
    /// result can be up to two bytes longer.
    static std::string SubStringWithByteLength(std::string_view source, int byteLength);
};
