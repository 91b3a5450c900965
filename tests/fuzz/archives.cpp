// Reads archives with arbitrary content. Each must be unpacked or refused, and nothing may be written outside the
// target folder.
// To run: tests/fuzz/run archives

#include <unistd.h>

#include <filesystem>

#include "engine/base/files.h"
#include "engine/base/zip.h"

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    static const std::string folder = "/tmp/fuzz_archives" + std::to_string(getpid());
    try {
        const ZipReader archive = ZipReader::FromMemory(std::string(data, data + size), "fuzz.zip");
        for (const std::string& name : archive.Names()) WriteFile(folder + "/inside/" + name, archive.Read(name));
    } catch (const std::exception&) {
    }
    std::size_t entries = 0;
    for ([[maybe_unused]] const auto& entry : std::filesystem::directory_iterator(folder)) ++entries;
    if (entries > 1) std::abort();
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    return 0;
}
