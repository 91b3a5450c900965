#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

/// An argument or a result of a platform's method; the first kind is none.
using NativeValue =
    std::variant<std::monostate, bool, int, float, std::string, std::vector<std::string>, std::vector<std::int64_t>>;

/// The framework of the device: static methods that are called by name. A port of the game implements this one
/// operation, and hands the framework's messages to `ZorvNativeCallGame::Receive`.
class NativePlatform {
public:
    static constexpr std::string_view kClassName = "com.zorv.framework.ZorvGameCallNative";

    virtual ~NativePlatform() = default;
    /// None from a method without a result, and from one that the platform lacks.
    virtual NativeValue Call(std::string_view method, std::span<const NativeValue> arguments) = 0;

    /// The desktop, until another one is put in its place.
    static std::unique_ptr<NativePlatform>& Current();
};
