/*
 * Joins base folders and relative paths with a slash, copies folder trees and formats sizes. The
 * path functions only build text and do not touch the disk.
 */
#include "core/resources/file_util_addon.h"

#include <array>
#include <filesystem>

#include "engine/base/files.h"

static constexpr std::array<std::string_view, 5> FILE_SIZE_SUFFIX{"Bytes", "KB", "MB", "GB", "TB"};

static std::string Below(const std::string& folder, std::string_view relativePath) {
    return folder + "/" + std::string(relativePath);
}

std::string FileUtilAddon::GetInstallAssetUrl(std::string_view relativePath) {
    return Below(Folders::package, relativePath);
}
std::string FileUtilAddon::GetPlatformInstallAssetUrl(std::string_view relativePath) {
    return Below(Below(Folders::package, GetPlatformName()), relativePath);
}
std::string FileUtilAddon::GetPersistentDataUrl(std::string_view relativePath) {
    return Below(Folders::persistent, relativePath);
}

void FileUtilAddon::CopyFolder(const std::string& sourceFolder, const std::string& destFolder) {
    using std::filesystem::copy_options;
    // `copy` would create only the last folder of the destination, so missing parents must be made
    // first.
    std::filesystem::create_directories(destFolder);
    std::filesystem::copy(sourceFolder, destFolder, copy_options::recursive | copy_options::overwrite_existing);
}

std::string FileUtilAddon::GetFileSizeString(std::int64_t fileSize) {
    std::size_t unit = 0;
    // For example, 3500000 becomes 3417, then 3, which gives "3MB". Exactly 1024 stays
    // "1024Bytes", and from TB on the number just grows.
    for (; fileSize > 1024 && unit + 1 < FILE_SIZE_SUFFIX.size(); ++unit) fileSize /= 1024;
    return std::to_string(fileSize) + std::string(FILE_SIZE_SUFFIX[unit]);
}
