#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/ordered_map.h"

/// One line of a version file.
struct UpdateFileInfo {
    std::string filePath;  ///< below the pack folder
    std::string fileHash;  ///< MD5 in lower case
    std::int64_t fileSize = 0;
};

/// What a version file lists: the version in the first line, then "path|hash|size" for each file.
struct VersionInfo {
    std::string version;
    OrderedMap<std::string, UpdateFileInfo> files;  ///< by path, in the order of the file

    const UpdateFileInfo* Find(const std::string& path) const;
};

/// None when a line is malformed or a path stands there twice. What is no path of a pack file is left out.
std::optional<VersionInfo> ReadVersionInfo(std::string_view text);

/// A path that stays in the pack folder, in its only spelling: else "./shop" could replace or delete the "shop" of the
/// list. The version file is not one of the files that it lists.
bool IsPackFilePath(const std::string& path);
