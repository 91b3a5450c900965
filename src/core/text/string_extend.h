#pragma once

#include <string>
#include <string_view>

/// Cutting of texts.
class StringExtend {
public:
    /// The beginning of the text that takes this many bytes. The character that reaches the limit is kept whole, so the
    /// result can be up to two bytes longer.
    static std::string SubStringWithByteLength(std::string_view source, int byteLength);
};
