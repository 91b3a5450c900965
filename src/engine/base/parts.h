#pragma once

#include <algorithm>
#include <charconv>
#include <optional>
#include <string_view>

// Helpers to split a text into lines or into the elements of a list.

/// Returns the part of `text` before the first character that is in `marks`, or all of `text` if there is none. Removes
/// both the part and that character from `text`.
constexpr std::string_view TakePart(std::string_view& text, std::string_view marks) {
    const std::size_t end = std::min(text.find_first_of(marks), text.size());
    const std::string_view part = text.substr(0, end);
    text.remove_prefix(std::min(end + 1, text.size()));
    return part;
}

/// Reads a text that consists of one number. Returns nullopt for any other text, and for a number that does not fit
/// into a T.
template <class T>
std::optional<T> ReadNumber(std::string_view text) {
    T number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return number;
}
