#pragma once

#include <cstdint>
#include <string>
#include <string_view>

/// Where files of the install package and of the player lie; folders and sizes.
class FileUtilAddon {
public:
    static std::string GetInstallAssetUrl(std::string_view relativePath);
    static std::string GetPlatformName() { return "Android"; }
    static std::string GetPlatformInstallAssetUrl(std::string_view relativePath);
    static std::string GetPersistentDataUrl(std::string_view relativePath);

    /// Copies everything below a folder and replaces what is there.
    static void CopyFolder(const std::string& sourceFolder, const std::string& destFolder);
    /// "512Bytes", "3MB": the largest unit in which more than 1 is left, rounded down.
    static std::string GetFileSizeString(std::int64_t fileSize);
};
