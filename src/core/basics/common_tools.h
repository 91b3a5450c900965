#pragma once

#include <string>
#include <string_view>

/// What the stored preferences know this device by.
class CommonTools {
public:
    /// 32 hexadecimal digits, also for the empty text.
    static std::string Md5Sum(std::string_view strToEncrypt);
    /// Empty on iOS, which has none to give.
    static const std::string& GetDeviceUID();
};
