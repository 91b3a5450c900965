#pragma once

#include <string>
#include <string_view>

/// A device as its maker numbers it: "iPhone6,2".
struct DeviceModelInfo {
    std::string type = "Failed";
    int generation = 0, variant = 0;
};

class iOSUtil {
public:
    /// False, and the device unchanged, for a text of another form.
    static bool GetDeviceModelInfo(std::string_view deviceModel, DeviceModelInfo& info);
};
