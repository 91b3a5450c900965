/*
 * Parses a version file line by line into a `VersionInfo`. A malformed line or a repeated path
 * rejects the whole text, while a refused path only drops its own line. Empty text gives an empty
 * `VersionInfo`, not nullopt.
 */
#include "core/resources/version_info.h"

#include "core/resources/pack_store.h"
#include "engine/base/debug.h"
#include "engine/base/files.h"
#include "engine/base/parts.h"

static std::optional<UpdateFileInfo> ReadLine(std::string_view line) {
    const std::string_view path = TakePart(line, "|"), hash = TakePart(line, "|");
    const auto size = ReadNumber<std::int64_t>(TakePart(line, "|"));
    // A size of 0 is valid, and the hash is not checked here.
    if (path.empty() || !size || *size < 0) return {};
    return UpdateFileInfo{std::string(path), std::string(hash), *size};
}

bool IsPackFilePath(const std::string& path) {
    // The added slashes let two searches cover the ends as well: "a/" becomes "/a//", "./a"
    // becomes "/./a/", and an empty path becomes "//".
    const std::string parts = "/" + path + "/";
    return StaysInside(path) && parts.find("//") == parts.npos && parts.find("/./") == parts.npos &&
           path != PackStore::VERSION_FILE;
}

const UpdateFileInfo* VersionInfo::Find(const std::string& path) const {
    const auto found = files.find(path);
    return found == files.end() ? nullptr : &found->second;
}

std::optional<VersionInfo> ReadVersionInfo(std::string_view text) {
    VersionInfo info;
    while (!text.empty()) {
        const std::string_view line = TakePart(text, "\r\n");
        if (line.empty()) continue;
        // The first line that is not empty is the version.
        if (info.version.empty()) {
            info.version = line;
            continue;
        }
        const auto file = ReadLine(line);
        if (!file) return {};
        if (!IsPackFilePath(file->filePath)) {  // do not trust paths from the network
            Debug::LogErrorFormat("版本信息中的路径无效：{0}", file->filePath);
            continue;
        }
        if (!info.files.emplace(file->filePath, *file).second) return {};
    }
    return info;
}
