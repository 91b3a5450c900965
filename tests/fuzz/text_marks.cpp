#include <cstddef>
#include <cstdint>
#include <string_view>

#include "engine/text/label.h"
#include "engine/text/marks.h"

/// Reads arbitrary text, as players may write it. The result may contain only valid characters, styles and links.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    if (size == 0) return 0;
    const std::string_view text(reinterpret_cast<const char*>(data + 1), size - 1);
    const MarkedText read = ReadMarks(text, static_cast<TextMarks>(data[0] % 3));
    const auto count = static_cast<int>(read.characters.size());
    for (const MarkedCharacter& character : read.characters) {
        if (character.style >= read.styles.size() || character.code > 0x10FFFF) __builtin_trap();
    }
    for (const TextLink& link : read.links) {
        if (link.begin < 0 || link.begin >= link.end || link.end > count) __builtin_trap();
    }
    return count > static_cast<int>(size) ? __builtin_trap(), 0 : 0;
}
