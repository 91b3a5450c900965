/*
 * Parses the text of a version list: the first line that is not empty becomes the version, and
 * each later one is split at "|" into path, hash and size. A malformed line or a path that occurs
 * twice rejects the whole list, whereas a path that fails the name check is logged and skipped.
 * Empty text gives an empty list, not a failure.
 */
#include "assets/update/version_info.h"

#include "core/log/debug.h"
#include "engine/base/files.h"
#include "engine/base/parts.h"

namespace {

std::optional<UpdateFileInfo> ReadLine(std::string_view line) {
    const std::string_view path = TakePart(line, "|"), hash = TakePart(line, "|");
    const auto size = ReadNumber<std::int64_t>(TakePart(line, "|"));
    // The hash is not checked and may be empty, but a negative or unreadable size makes the line
    // malformed.
    if (path.empty() || !size || *size < 0) return {};
    return UpdateFileInfo{std::string(path), std::string(hash), *size};
}

/// Each file has one spelling, else "./shop" in an old list would have the "shop" of the new one deleted.
bool NamesAFileInside(const std::string& path) {
    // The added slashes let the searches cover both ends too: "./shop" becomes "/./shop/" and
    // "shop/" becomes "/shop//", so both are refused.
    const std::string parts = "/" + path + "/";
    return StaysInside(path) && parts.find("//") == parts.npos && parts.find("/./") == parts.npos;
}

}  // namespace

const UpdateFileInfo* VersionInfo::Find(const std::string& path) const {
    const auto found = files.find(path);
    return found == files.end() ? nullptr : &found->second;
}

std::optional<VersionInfo> ReadVersionInfo(std::string_view text) {
    VersionInfo info;
    while (!text.empty()) {
        const std::string_view line = TakePart(text, "\r\n");
        if (line.empty()) continue;
        if (info.version.empty()) {
            info.version = line;
            continue;
        }
        const auto file = ReadLine(line);
        if (!file) return {};
        if (!NamesAFileInside(file->filePath)) {  // the list may come from anywhere
            Debug::LogErrorFormat("版本信息中的路径无效：{0}", file->filePath);
            continue;
        }
        if (!info.files.emplace(file->filePath, *file).second) return {};
    }
    return info;
}
