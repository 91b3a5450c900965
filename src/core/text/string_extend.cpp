#include "core/text/string_extend.h"

#include "engine/base/text.h"

std::string StringExtend::SubStringWithByteLength(std::string_view source, int byteLength) {
    if (byteLength < 0) return "";
    const std::u16string units = ToUnits(source);
    int bytes = 0;
    for (std::size_t i = 0; i < units.size(); ++i) {
        // Half of a surrogate pair counts as three bytes, like the replacement character that it becomes.
        bytes += units[i] < 0x80 ? 1 : units[i] < 0x800 ? 2 : 3;
        if (bytes >= byteLength) return FromUnits(std::u16string_view(units).substr(0, i + 1));
    }
    return std::string(source);
}
