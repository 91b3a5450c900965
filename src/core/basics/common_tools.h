#pragma once

#include <string>
#include <string_view>

/// Not used at present. Provides checksums and the device's id.
class CommonTools {
public:
    /// Returns the MD5 hash as 32 hexadecimal digits.
    static std::string Md5Sum(std::string_view strToEncrypt);
    /// Empty on iOS, which provides no such id.
    static const std::string& GetDeviceUID();
};
