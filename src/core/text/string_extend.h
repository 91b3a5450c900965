#pragma once

#include <string>
#include <string_view>

/// Cuts texts.
class StringExtend {
public:
    /// Returns the text up to and including the character that reaches `byteLength` bytes. Texts with emoji may be cut
    /// earlier, because each emoji counts as six bytes.
    static std::string SubStringWithByteLength(std::string_view source, int byteLength);
};
