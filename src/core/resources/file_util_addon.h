#pragma once

#include <cstdint>
#include <string>
#include <string_view>

/// Returns the paths of files in the install package, and of files that are kept between runs. Also copies folders and
/// formats sizes.
class FileUtilAddon {
public:
    static std::string GetInstallAssetUrl(std::string_view relativePath);
    static std::string GetPlatformName() { return "Android"; }
    static std::string GetPlatformInstallAssetUrl(std::string_view relativePath);
    static std::string GetPersistentDataUrl(std::string_view relativePath);

    /// Copies the contents of `sourceFolder` to `destFolder`, and overwrites existing files.
    static void CopyFolder(const std::string& sourceFolder, const std::string& destFolder);
    /// Returns a size such as "512Bytes" or "3MB", rounded down.
    static std::string GetFileSizeString(std::int64_t fileSize);
};
