/*
 * Reads and writes the comma-separated numbers in the step layouts. StringToVector4 does the
 * parsing, and the other readers only drop or rename its components, so faulty text is treated
 * alike by them.
 */
#include "features/tutorial/steps/tutorial_ui_data.h"

#include <array>
#include <charconv>

#include "engine/base/format.h"

Vec4 ConversionType::StringToVector4(std::string_view text) {
    std::array<float, 4> numbers{};
    for (float& number : numbers) {
        // On a failure from_chars leaves the number at 0, and parsing still goes on after the next
        // comma: "a,5" gives 0, 5, 0, 0. It does not skip spaces, so "1, 2" gives 1 and 0.
        std::from_chars(text.data(), text.data() + text.size(), number);
        const auto comma = text.find(',');
        if (comma == std::string_view::npos) break;
        text.remove_prefix(comma + 1);
    }
    return {numbers[0], numbers[1], numbers[2], numbers[3]};
}

Vec2 ConversionType::StrToVector2(std::string_view text) {
    return StrToVector3(text).XY();
}

Vec3 ConversionType::StrToVector3(std::string_view text) {
    const Vec4 all = StringToVector4(text);
    return {all.x, all.y, all.z};
}

Rect ConversionType::StrToRect(std::string_view text) {
    const Vec4 all = StringToVector4(text);
    return {all.x, all.y, all.z, all.w};
}

std::string ConversionType::Vector2ToStr(Vec2 vector) {
    return Format("{0},{1}", vector.x, vector.y);
}

std::string ConversionType::Vector3ToStr(Vec3 vector) {
    return Format("{0},{1},{2}", vector.x, vector.y, vector.z);
}

std::string ConversionType::Vector4ToString(Vec4 vector) {
    return Format("{0},{1},{2},{3}", vector.x, vector.y, vector.z, vector.w);
}

std::string ConversionType::RectToStr(Rect rect) {
    return Vector4ToString({rect.x, rect.y, rect.width, rect.height});
}
