#pragma once

#include <string>
#include <string_view>

/// The parts of a device model such as "iPhone6,2".
struct DeviceModelInfo {
    std::string type = "Failed";
    int generation = 0, variant = 0;
};

class iOSUtil {
public:
    /// Splits a device model such as "iPhone6,2". Returns false if the text has another format; `info` then stays
    /// unchanged.
    static bool GetDeviceModelInfo(std::string_view deviceModel, DeviceModelInfo& info);
};
