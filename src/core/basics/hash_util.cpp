/*
 * Hashes files and texts through the engine, with an empty result where there is nothing to hash.
 * `ComputeVersionAndHash` builds on the file hashes to describe a whole folder.
 */
#include "core/basics/hash_util.h"

#include <algorithm>
#include <filesystem>
#include <vector>

#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/format.h"
#include "engine/base/hash.h"

using std::filesystem::path;

std::string HashUtil::ComputeMD5(const std::string& fileName) {
    return std::filesystem::exists(fileName) ? Md5OfFile(fileName) : "";
}

std::string HashUtil::ComputeSHA1(const std::string& fileName) {
    return std::filesystem::exists(fileName) ? Sha1OfFile(fileName) : "";
}

std::string HashUtil::ComputeMD5WithString(std::string_view input) {
    return input.empty() ? "" : Md5(input);
}

std::string HashUtil::ComputeVersionAndHash(std::string sourceFolder, const std::string& outputFileName,
                                            HashType hashType) {
    std::replace(sourceFolder.begin(), sourceFolder.end(), '\\', '/');
    std::vector<std::string> files = ListFiles(sourceFolder, "*", true);
    // Compares file names without their folders. Equal names in different folders keep the order
    // in which `ListFiles` gave them.
    std::stable_sort(files.begin(), files.end(), [](const std::string& first, const std::string& second) {
        return path(first).filename() < path(second).filename();
    });

    std::string text = Format("{0:yyyyMMddHHmmss}\r\n", ToCalendar(WallClock::Local()));
    for (const std::string& file : files) {
        const std::string name = path(file).filename().string();
        // A list from an earlier run would be out of date as soon as it is overwritten. The test
        // looks at the name alone, so it applies in subfolders too.
        if (name.ends_with(".manifest") || name.ends_with(".meta") || name == outputFileName) continue;
        // A file of 5 bytes at sub/a.bin gives "sub/a.bin|hash|5".
        text +=
            Format("{0}|{1}|{2}", path(file).lexically_relative(sourceFolder).generic_string(),
                   hashType == HashType::SHA1 ? ComputeSHA1(file) : ComputeMD5(file), std::filesystem::file_size(file));
        if (file != files.back()) text += "\r\n";
    }
    WriteFile(sourceFolder + "/" + outputFileName, text);
    return text;
}
