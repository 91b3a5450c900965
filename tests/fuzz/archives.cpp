// Reads archives with arbitrary content. Each must be unpacked or refused, and nothing may be written outside the
// target folder.
// To run: tests/fuzz/run archives

#include <unistd.h>

#include <filesystem>

#include "engine/base/files.h"
#include "engine/base/zip.h"

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    static const std::string folder = "/tmp/fuzz_archives" + std::to_string(getpid());
    // several folders deep, so that names such as "../../x" are noticed, too
    static const std::string target = folder + "/1/2/3/4/5/6/7/8";
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(target);
    try {
        const ZipReader archive = ZipReader::FromMemory(std::string(data, data + size), "fuzz.zip");
        for (const std::string& name : archive.Names()) WriteFile(target + "/" + name, archive.Read(name));
    } catch (const std::exception&) {
    }
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        const std::string path = entry.path();
        if (!target.starts_with(path) && !path.starts_with(target + "/")) std::abort();
    }
    return 0;
}
