#pragma once

#include <string>
#include <string_view>

/// Hashes as lower-case hexadecimal text, and the list of a folder's files with their hashes.
class HashUtil {
public:
    enum class HashType : int { MD5 = 0, SHA1 = 1 };

    /// Returns the hash of a file. If there is no such file, returns an empty text, which matches no listed hash.
    /// Throws if the file cannot be read.
    static std::string ComputeMD5(const std::string& fileName);
    static std::string ComputeSHA1(const std::string& fileName);
    /// Returns the hash of a text, and an empty text for an empty one.
    static std::string ComputeMD5WithString(std::string_view input);

    /// Writes a folder's version file into that folder and returns the file's text: the time, then "path|hash|size" for
    /// each file.
    static std::string ComputeVersionAndHash(std::string sourceFolder, const std::string& outputFileName,
                                             HashType hashType);
};
