/*
 * Finds hexadecimal colours in text. The public functions share one scanner and differ only in the
 * fewest and most digits they accept.
 */
#include "core/text/color_util.h"

#include <algorithm>
#include <cctype>

#include "engine/base/debug.h"

namespace {
int HexDigit(char digit) {
    if (digit >= '0' && digit <= '9') return digit - '0';
    // Setting bit 0x20 turns capitals into small letters, so 'F' and 'f' both give 15. The
    // argument must be a hexadecimal digit.
    return (digit | 0x20) - 'a' + 10;
}

/// Reads the first run of at least `fewest` hexadecimal digits as a colour. Ignores digits after the first `most`.
Color ParseHex(std::string_view text, std::size_t fewest, std::size_t most) {
    const auto isHex = [](char c) { return std::isxdigit(static_cast<unsigned char>(c)) != 0; };
    // Adding to `at`, instead of subtracting from the unsigned size, keeps short texts from
    // wrapping around; they skip the loop.
    for (std::size_t at = 0; at + fewest <= text.size(); ++at) {
        const auto digits = text.substr(at, most);
        const auto count =
            static_cast<std::size_t>(std::find_if_not(digits.begin(), digits.end(), isHex) - digits.begin());
        if (count < fewest) continue;
        const auto part = [&](std::size_t index) {
            return static_cast<float>(HexDigit(digits[index]) * 16 + HexDigit(digits[index + 1])) / 255.0f;
        };
        // Alpha is read only if all eight digits exist. With seven, the last is ignored and the
        // colour is opaque.
        return {part(0), part(2), part(4), count >= 8 ? part(6) : 1.0f};
    }
    Debug::LogErrorFormat("Input: {0} is not valid hex color string", text);
    return {0, 0, 0, 1};
}
}  // namespace

Color ColorUtil::ParseHexString(std::string_view hexString) {
    return ParseHex(hexString, 6, 8);
}

Color ColorExtend::ParseHexString(std::string_view hexString) {
    return ParseHex(hexString, 6, 6);
}

Color ColorExtend::ParseHexAplaString(std::string_view hexString) {
    return ParseHex(hexString, 8, 8);
}
