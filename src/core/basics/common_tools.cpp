/*
 * Passes checksums on to the engine, and asks for the device's id only until a non-empty one is
 * kept.
 */
#include "core/basics/common_tools.h"

#include "engine/base/hash.h"
#include "engine/device/device.h"

std::string CommonTools::Md5Sum(std::string_view strToEncrypt) {
    return Md5(strToEncrypt);
}

const std::string& CommonTools::GetDeviceUID() {
    static std::string deviceUID;
    if (deviceUID.empty() && Device::Get().platform != "iOS") deviceUID = Device::UniqueId();
    return deviceUID;
}
