#pragma once

#include <string>
#include <string_view>

/// Computes hashes as lower-case hexadecimal text, and lists a folder's files with their hashes.
class HashUtil {
public:
    enum class HashType : int { MD5 = 0, SHA1 = 1 };

    /// Returns the hash of a file, or an empty text if there is no such file. Throws if the file cannot be read.
    static std::string ComputeMD5(const std::string& fileName);
    static std::string ComputeSHA1(const std::string& fileName);
    /// Returns the hash of a text, or an empty text if `input` is empty.
    static std::string ComputeMD5WithString(std::string_view input);

    /// Writes a list of the folder's files to `outputFileName` in this folder, and returns the list. The first line is
    /// the current time, each other line is "path|hash|size". Leaves out the list itself and all ".manifest" and
    /// ".meta" files.
    static std::string ComputeVersionAndHash(std::string sourceFolder, const std::string& outputFileName,
                                             HashType hashType);
};
