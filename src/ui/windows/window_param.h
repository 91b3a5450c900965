#pragma once

#include <any>
#include <concepts>
#include <string>
#include <string_view>
#include <type_traits>

/// What a window is shown with, in the form that windows read: every id or count as `int`, every text as
/// `std::string`, anything else as it is. A 64-bit number does not compile: cast it, or pass it as a `std::any`.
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
