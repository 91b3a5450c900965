#pragma once

#include <any>
#include <concepts>
#include <string>
#include <string_view>
#include <type_traits>

/// The parameter of a window, converted to the types that windows expect: ids and counts to `int`, texts to
/// `std::string`, anything else unchanged. A 64-bit integer does not compile: cast it, or pass it as a `std::any`.
class WindowParam {
public:
    template <class T>
    WindowParam(const T& param) {
        if constexpr (std::integral<T> && !std::same_as<T, bool>) {
            static_assert(sizeof(T) <= sizeof(int), "windows read numbers as int");
            value = static_cast<int>(param);
        } else if constexpr (std::is_convertible_v<T, std::string_view> && !std::is_null_pointer_v<T>) {
            value = std::string(param);
        } else {
            value = param;
        }
    }

    std::any value;
};
