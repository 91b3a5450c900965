#pragma once

#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

struct CalendarTime;

/// A number, bool, text or date to be formatted. Don't store a FormatValue: it refers to texts and dates without
/// copying them.
class FormatValue {
public:
    enum class Kind : std::uint8_t { Signed, Unsigned, Float, Double, Bool, Text, Date };

    template <std::integral T>
        requires(!std::same_as<T, char> && !std::same_as<T, char32_t> && !std::same_as<T, char16_t>)
    FormatValue(T value)
        : kind(std::same_as<T, bool> ? Kind::Bool
               : std::is_signed_v<T> ? Kind::Signed
                                     : Kind::Unsigned),
          bytes(sizeof(T)),
          integer(static_cast<std::uint64_t>(value)) {}
    FormatValue(float value) : kind(Kind::Float), real(value) {}
    FormatValue(double value) : kind(Kind::Double), real(value) {}
    FormatValue(std::string_view value) : kind(Kind::Text), text(value) {}
    FormatValue(const std::string& value) : kind(Kind::Text), text(value) {}
    FormatValue(const char* value) : kind(Kind::Text), text(value ? value : "") {}
    FormatValue(const CalendarTime& value) : kind(Kind::Date), date(&value) {}

    /// Appends the value in the format `form`. Formats of numbers are "0.00", "#0.0" and the like, "D2" (at least 2
    /// digits), "X" (hexadecimal), "F1" (1 decimal) and "P" (percent); those of dates consist of the letters in
    /// "yyyy-MM-dd HH:mm:ss.fff". Without a format, floats have up to 7 digits and doubles up to 15, without trailing
    /// zeros. Bools always become "True" or "False".
    void AppendTo(std::string& out, std::string_view form = {}) const;

private:
    Kind kind;
    std::uint8_t bytes = 8;
    std::uint64_t integer = 0;
    double real = 0;
    std::string_view text;
    const CalendarTime* date = nullptr;
};

void AppendFormat(std::string& out, std::string_view pattern, std::span<const FormatValue> values);

/// Replaces the placeholders of a pattern by the values: Format("{0}/{1:00}", have, need). Patterns come from the text
/// table and may contain mistakes, so this never fails: stray braces and placeholders without a value stay as they are.
template <class... Values>
std::string Format(std::string_view pattern, const Values&... values) {
    std::string out;
    if constexpr (sizeof...(values) == 0) {
        AppendFormat(out, pattern, {});
    } else {
        const FormatValue list[] = {FormatValue(values)...};
        AppendFormat(out, pattern, list);
    }
    return out;
}

inline std::string TextOf(const FormatValue& value, std::string_view form = {}) {
    std::string out;
    value.AppendTo(out, form);
    return out;
}
