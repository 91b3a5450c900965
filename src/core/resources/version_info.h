#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/ordered_map.h"

/// One line of a version file.
struct UpdateFileInfo {
    std::string filePath;  ///< relative to the pack folder
    std::string fileHash;  ///< MD5 in lower case
    std::int64_t fileSize = 0;
};

/// The content of a version file: the version in the first line, then "path|hash|size" for each file.
struct VersionInfo {
    std::string version;
    OrderedMap<std::string, UpdateFileInfo> files;  ///< the keys are the paths; keeps the order of the version file

    const UpdateFileInfo* Find(const std::string& path) const;
};

/// Returns nullopt if a line is malformed or a path appears twice. Paths that `IsPackFilePath` refuses are skipped.
std::optional<VersionInfo> ReadVersionInfo(std::string_view text);

/// True if the path is inside the pack folder, is not the version file itself, and has no unneeded parts such as "./"
/// or "//", which would give a file two names.
bool IsPackFilePath(const std::string& path);
