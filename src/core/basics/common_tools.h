#pragma once

#include <string>
#include <string_view>

/// In no layout today. For stored preferences that know their device by its id or a checksum.
class CommonTools {
public:
    /// 32 hexadecimal digits, also for the empty text.
    static std::string Md5Sum(std::string_view strToEncrypt);
    /// Empty on iOS, which has none to give.
    static const std::string& GetDeviceUID();
};
