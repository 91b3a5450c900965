#pragma once

#include <string>
#include <string_view>

/// A device model, as in "iPhone6,2".
struct DeviceModelInfo {
    std::string type = "Failed";
    int generation = 0, variant = 0;
};

class iOSUtil {
public:
    /// Returns false if the text has another format; `info` then stays unchanged.
    static bool GetDeviceModelInfo(std::string_view deviceModel, DeviceModelInfo& info);
};
