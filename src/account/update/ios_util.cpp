#include "account/update/ios_util.h"

#include <algorithm>
#include <charconv>

/// Reads the number at the beginning of the text and removes it. Returns false if there is no valid number.
static bool TakeNumber(std::string_view& text, int& number) {
    if (text.empty() || text.front() == '-') return false;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    text.remove_prefix(static_cast<std::size_t>(end - text.data()));
    return error == std::errc();
}

bool iOSUtil::GetDeviceModelInfo(std::string_view deviceModel, DeviceModelInfo& info) {
    const std::size_t digits = std::min(deviceModel.find_first_of("0123456789"), deviceModel.size());
    DeviceModelInfo found{.type = std::string(deviceModel.substr(0, digits))};
    std::string_view rest = deviceModel.substr(digits);
    if (digits == 0 || !TakeNumber(rest, found.generation) || !rest.starts_with(',')) return false;
    rest.remove_prefix(1);
    if (!TakeNumber(rest, found.variant)) return false;
    info = std::move(found);
    return true;
}
