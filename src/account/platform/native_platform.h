#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

/// An argument or a result of a platform's method. `std::monostate` stands for no value.
using NativeValue =
    std::variant<std::monostate, bool, int, float, std::string, std::vector<std::string>, std::vector<std::int64_t>>;

/// Calls functions of the device by their names. Each port of the game implements `Call`, and passes messages from the
/// device to `ZorvNativeCallGame::Receive`.
class NativePlatform {
public:
    virtual ~NativePlatform() = default;
    /// Calls a method. The result is `std::monostate` if the method returns nothing, or does not exist on this
    /// platform.
    virtual NativeValue Call(std::string_view method, std::span<const NativeValue> arguments) = 0;

    /// Returns the platform in use: a `DesktopPlatform`, unless another one was assigned.
    static std::unique_ptr<NativePlatform>& Current();
};
