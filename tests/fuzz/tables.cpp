// Reads rows of config tables with arbitrary content. Errors must throw `JsonError`, and valid rows must stay the same
// when they are written and read again.
// To run: tests/fuzz/run tables

#include <cstddef>
#include <cstdint>
#include <cstdlib>

#include "config/formatters.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    if (size == 0) return 0;
    const auto& formats = GeneratedResolverGetFormatterHelper::All();
    const RecordFormat& format = *formats[data[0] % formats.size()];
    const std::string text(reinterpret_cast<const char*>(data) + 1, size - 1);
    try {
        JsonReader json(text);
        const AnyRecord row = format.Read(json);
        if (!row) return 0;
        std::string written, again;
        format.Write(written, row.get());
        JsonReader back(written);
        format.Write(again, format.Read(back).get());
        if (written != again) std::abort();
    } catch (const JsonError&) {
    }
    return 0;
}
