#pragma once

#include <string>
#include <string_view>

/// Hashes as lower-case hexadecimal text, and the list of a folder's files with their hashes.
class HashUtil {
public:
    enum class HashType : int { MD5 = 0, SHA1 = 1 };

    /// The hash of a file; empty when there is none, which no listed hash equals. Throws when it cannot be read.
    static std::string ComputeMD5(const std::string& fileName);
    static std::string ComputeSHA1(const std::string& fileName);
    /// The hash of a text; empty for the empty text.
    static std::string ComputeMD5WithString(std::string_view input);

    /// Writes the version file of a folder into it and returns its text: the time, then "path|hash|size" for each file.
    static std::string ComputeVersionAndHash(std::string sourceFolder, const std::string& outputFileName,
                                             HashType hashType);
};
