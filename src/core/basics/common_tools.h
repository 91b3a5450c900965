#pragma once

#include <string>
#include <string_view>

/// Not used at present. Checksums and the device's id, for saved data that belongs to one device.
class CommonTools {
public:
    /// Returns the checksum as 32 hexadecimal digits, even for an empty text.
    static std::string Md5Sum(std::string_view strToEncrypt);
    /// Empty on iOS, which provides no such id.
    static const std::string& GetDeviceUID();
};
