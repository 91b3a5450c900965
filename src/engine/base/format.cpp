/*
 * Formats numbers, dates, bools and texts, alone or in the placeholders of a pattern. AppendFormat
 * copies the pattern and hands each valid placeholder to FormatValue::AppendTo, which writes
 * texts, bools and dates directly and turns finite numbers into a Decimal. Rounding, padding and
 * percent then work on decimal digits instead of binary fractions. All functions append to `out`
 * and leave its earlier content alone.
 */
#include "engine/base/format.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>

#include "engine/base/clock.h"

namespace {

/// A number in decimal digits. Its value is 0.DIGITS times ten to the power of `point`.
struct Decimal {
    bool negative = false;
    std::string digits;
    int point = 0;

    // The value must be finite, since the code relies on finding an 'e'. With a precision of 7,
    // 1234.5 is written as "1.234500e+03", which gives the digits "1234500" and the point 3 + 1 =
    // 4.
    static Decimal Of(double value, int precision) {
        char buffer[40];
        const auto end = std::to_chars(buffer, buffer + sizeof(buffer), std::fabs(value), std::chars_format::scientific,
                                       precision - 1)
                             .ptr;
        const char* exponent = std::find(buffer, end, 'e');
        Decimal made{value < 0, {}, 0};
        std::remove_copy(const_cast<const char*>(buffer), exponent, std::back_inserter(made.digits), '.');
        // `from_chars` accepts a minus sign but no plus sign, so a plus is skipped.
        std::from_chars(exponent[1] == '+' ? exponent + 2 : exponent + 1, end, made.point);
        ++made.point;
        return made;
    }
    static Decimal Of(std::uint64_t magnitude, bool negative) {
        Decimal made{negative, std::to_string(magnitude), 0};
        made.point = static_cast<int>(made.digits.size());
        return made;
    }

    /// Rounds halves away from zero, as players expect.
    void RoundTo(int decimals) {
        // Number of digits to keep. The double 1.005 is slightly less than that in binary, but its
        // 15 digits are "100500000000000" with point 1. For 2 decimals, keep is 3, the digit there
        // is '5', and the result is 1.01. A negative keep means that the value is below a tenth of
        // the last place, so it becomes zero.
        const int keep = point + decimals;
        if (keep >= static_cast<int>(digits.size())) return;
        const bool up = keep >= 0 && digits[keep] >= '5';
        digits.resize(std::max(keep, 0));
        if (!up) return;
        for (auto digit = digits.rbegin(); digit != digits.rend(); ++digit) {
            if (*digit != '9') {
                ++*digit;
                return;
            }
            *digit = '0';
        }
        // Reached if all kept digits were nines, as when 9.99 becomes 10.0, or if none were kept:
        // 0.006 with 2 decimals becomes 0.01.
        digits.insert(digits.begin(), '1');
        ++point;
    }

    void AppendTo(std::string& out, int minWhole, int minDecimals) const {
        // Places outside the stored digits count as zeros. This pads both sides: 0.05 has the
        // digit "5" and point -1, and its two leading zeros come from here.
        const auto digitAt = [&](int place) {
            return place >= 0 && place < static_cast<int>(digits.size()) ? digits[place] : '0';
        };
        // number of digits without trailing zeros
        const int used = static_cast<int>(digits.find_last_not_of('0') + 1);
        const int whole = std::max(minWhole, used > 0 ? point : 0);
        const int decimals = std::max(minDecimals, used > 0 ? used - point : 0);
        // `used` is 0 for a value of zero, so -0.001 in the format "0.00" becomes "0.00" without a
        // minus sign.
        if (negative && used > 0) out += '-';
        for (int place = point - whole; place < point; ++place) out += digitAt(place);
        if (decimals > 0) out += '.';
        for (int place = point; place < point + decimals; ++place) out += digitAt(place);
    }
};

/// How many digits a format such as "#0.00" asks for: at least `whole` before the decimal point, and from `decimals` to
/// `maxDecimals` after it.
struct Places {
    int whole = 0, decimals = 0, maxDecimals = 0;

    // "#0.00#" gives whole 1, decimals 2 and maxDecimals 3. A '#' before the first '0' asks for
    // nothing, so zero in the format "#" becomes an empty text. Any other character, or a second
    // point, gives nullopt, and the caller then tries the letter formats.
    static std::optional<Places> Read(std::string_view form) {
        Places places;
        bool afterPoint = false;
        for (const char c : form) {
            if (c == '.' && !afterPoint) {
                afterPoint = true;
            } else if (c != '0' && c != '#') {
                return {};
            } else if (afterPoint) {
                ++places.maxDecimals;
                if (c == '0') places.decimals = places.maxDecimals;
            } else if (c == '0' || places.whole > 0) {
                ++places.whole;
            }
        }
        return places;
    }
};

void AppendRounded(std::string& out, Decimal number, Places places) {
    number.RoundTo(places.maxDecimals);
    number.AppendTo(out, places.whole, places.decimals);
}

void AppendHex(std::string& out, std::uint64_t value, int bytes, bool upper, int minDigits) {
    // Negative integers were widened to 64 bits, so a 32-bit -1 would show 16 digits instead of
    // "FFFFFFFF". Eight bytes need no mask, and shifting by 64 would be undefined.
    if (bytes < 8) value &= (std::uint64_t{1} << bytes * 8) - 1;
    char buffer[16];
    const auto end = std::to_chars(buffer, buffer + sizeof(buffer), value, 16).ptr;
    if (upper) std::for_each(buffer, end, [](char& c) { c = c >= 'a' ? static_cast<char>(c - 'a' + 'A') : c; });
    out.append(std::max<std::ptrdiff_t>(minDigits - (end - buffer), 0), '0').append(buffer, end);
}

/// Appends a number in a format such as "X" or "D2": a letter and, optionally, a number of digits. Returns false if the
/// format is unknown.
bool AppendByLetter(std::string& out, const Decimal& number, std::string_view form, bool isInteger,
                    std::uint64_t integer, int bytes) {
    // Stays -1 if no number follows the letter, which each format replaces by its own default. The
    // form must not be empty.
    int count = -1;
    const auto rest = form.substr(1);
    const auto [end, error] = std::from_chars(rest.data(), rest.data() + rest.size(), count);
    if (!rest.empty() && (error != std::errc() || end != rest.data() + rest.size() || count < 0 || count > 99)) {
        return false;
    }
    switch (form[0]) {
        case 'D':
        case 'd':
            if (!isInteger) return false;
            number.AppendTo(out, std::max(count, 1), 0);
            return true;
        case 'X':
        case 'x':
            if (!isInteger) return false;
            AppendHex(out, integer, bytes, form[0] == 'X', count);
            return true;
        case 'F':
        case 'f':
            count = count < 0 ? 2 : count;
            AppendRounded(out, number, {1, count, count});
            return true;
        case 'P':
        case 'p': {
            Decimal percent = number;
            // Multiplies by 100 exactly, by moving the point: 0.1234 becomes "12.34 %".
            percent.point += 2;
            count = count < 0 ? 2 : count;
            AppendRounded(out, percent, {1, count, count});
            out += " %";
            return true;
        }
        default:
            return false;
    }
}

void AppendDate(std::string& out, const CalendarTime& date, std::string_view form) {
    const auto valueOf = [&](char letter) {
        switch (letter) {
            case 'y':
                return date.year;
            case 'M':
                return date.month;
            case 'd':
                return date.day;
            case 'H':
                return date.hour;
            case 'h':
                // Hours 0 and 12 both become 12, and 13 becomes 1.
                return (date.hour + 11) % 12 + 1;
            case 'm':
                return date.minute;
            case 's':
                return date.second;
            case 'f':
                return date.millisecond;
            default:
                return -1;
        }
    };
    if (form.empty()) form = "yyyy-MM-dd HH:mm:ss";
    // Each run of one letter is a unit whose length is the minimum width, so "MMM" gives a padded
    // number such as "003", not a name. Runs of other characters are copied.
    for (std::size_t at = 0; at < form.size();) {
        const char letter = form[at];
        const std::size_t end = std::min(form.find_first_not_of(letter, at), form.size());
        const int value = valueOf(letter);
        if (value < 0) {
            out.append(end - at, letter);
        } else {
            // Milliseconds are a fraction, so they are padded to three digits first and then cut
            // from the right without rounding: 45 ms is "045", and "ff" shows "04".
            const std::size_t width = letter == 'f' ? 3 : end - at;
            std::string digits = std::to_string(value);
            if (digits.size() < width) digits.insert(0, width - digits.size(), '0');
            if (letter == 'f') digits.resize(std::min<std::size_t>(end - at, 3));
            if (letter == 'y' && end - at == 2) digits.erase(0, digits.size() - 2);
            out += digits;
        }
        at = end;
    }
}

}  // namespace

void FormatValue::AppendTo(std::string& out, std::string_view form) const {
    Decimal number;
    const bool isInteger = kind == Kind::Signed || kind == Kind::Unsigned;
    switch (kind) {
        case Kind::Text:
            out += text;
            return;
        case Kind::Bool:
            out += integer ? "True" : "False";
            return;
        case Kind::Date:
            AppendDate(out, *date, form);
            return;
        case Kind::Float:
        case Kind::Double:
            if (!std::isfinite(real)) {
                out += std::isnan(real) ? "NaN" : real < 0 ? "-Infinity" : "Infinity";
                return;
            }
            // More digits would show the binary error of a float: 0.1f would become
            // 0.100000001490116.
            number = Decimal::Of(real, kind == Kind::Float ? 7 : 15);
            break;
        case Kind::Signed:
        case Kind::Unsigned: {
            const bool negative = kind == Kind::Signed && static_cast<std::int64_t>(integer) < 0;
            // Subtracting as unsigned also works for the smallest 64-bit integer, whose magnitude
            // does not fit into the signed type.
            number = Decimal::Of(negative ? 0 - integer : integer, negative);
            break;
        }
    }
    if (!form.empty()) {
        if (const auto places = Places::Read(form)) return AppendRounded(out, number, *places);
        if (AppendByLetter(out, number, form, isInteger, integer, bytes)) return;
    }
    // Also reached with an unknown format, which is thus ignored.
    number.AppendTo(out, 1, 0);
}

// Moves only forward through the pattern, so braces inside an inserted value are not read as
// placeholders.
void AppendFormat(std::string& out, std::string_view pattern, std::span<const FormatValue> values) {
    // Short texts fit into the string's own buffer, so reserve memory only for longer ones.
    if (out.size() + pattern.size() > out.capacity()) out.reserve(out.size() + pattern.size() + values.size() * 8);
    while (true) {
        const std::size_t open = pattern.find('{');
        out += pattern.substr(0, open);
        if (open == std::string_view::npos) return;
        pattern.remove_prefix(open);

        std::size_t index = 0;
        const char* const last = pattern.data() + pattern.size();
        const auto [end, error] = std::from_chars(pattern.data() + 1, last, index);
        const std::size_t close = pattern.find('}');
        const bool closes = end != last && close != std::string_view::npos;
        // Only the brace itself is copied, and the search goes on right behind it. So "{{0}" with
        // the value 5 becomes "{5". Only digits may stand before `end`, which means that the first
        // '}' cannot come before the colon.
        if (error != std::errc() || !closes || index >= values.size() || (*end != '}' && *end != ':')) {
            out += '{';
            pattern.remove_prefix(1);
            continue;
        }
        const std::size_t colon = end - pattern.data();
        values[index].AppendTo(out, *end == ':' ? pattern.substr(colon + 1, close - colon - 1) : std::string_view());
        pattern.remove_prefix(close + 1);
    }
}
