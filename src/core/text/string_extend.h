#pragma once

#include <string>
#include <string_view>

/// Cuts texts.
class StringExtend {
public:
    /// Returns the first `byteLength` bytes of the text, and up to two more to complete the last character.
    static std::string SubStringWithByteLength(std::string_view source, int byteLength);
};
