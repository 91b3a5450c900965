#include "core/text/string_extend.h"

#include "engine/base/text.h"

std::string StringExtend::SubStringWithByteLength(std::string_view source, int byteLength) {
    if (byteLength < 0) return "";
    const std::u16string units = ToUnits(source);
    int bytes = 0;
    for (std::size_t i = 0; i < units.size(); ++i) {
        // An emoji is two UTF-16 units, which count as three bytes each. If the limit is reached at the first of them,
        // `FromUnits` drops the emoji.
        bytes += units[i] < 0x80 ? 1 : units[i] < 0x800 ? 2 : 3;
        if (bytes >= byteLength) return FromUnits(std::u16string_view(units).substr(0, i + 1));
    }
    return std::string(source);
}
