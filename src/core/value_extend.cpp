/*
 * Converts vectors between two and three dimensions and to and from text, and reads the pixels of
 * a picture.
 */
#include "core/value_extend.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <optional>

#include "engine/base/format.h"
#include "engine/draw/picture.h"

std::vector<Vec2> VectorExtend::ToVector2Array(std::span<const Vec3> vectors) {
    // Created at full size because `transform` overwrites existing elements.
    std::vector<Vec2> result(vectors.size());
    std::transform(vectors.begin(), vectors.end(), result.begin(), &Vector3ToVector2);
    return result;
}

std::vector<Vec3> VectorExtend::ToVector3Array(std::span<const Vec2> vectors) {
    std::vector<Vec3> result(vectors.size());
    std::transform(vectors.begin(), vectors.end(), result.begin(), &Vector2ToVector3);
    return result;
}

std::string VectorExtend::ToSerializedString(Vec3 vector) {
    return Format("{0},{1},{2}", vector.x, vector.y, vector.z);
}

Vec3 VectorExtend::ToVector3(std::string_view text) {
    std::array<float, 3> numbers{};
    const char *at = text.data(), *const end = at + text.size();
    for (std::size_t i = 0; i < numbers.size(); ++i) {
        const auto [next, error] = std::from_chars(at, end, numbers[i]);
        const bool isLast = i + 1 == numbers.size();
        // The first two numbers need a comma right after them, and the third must end the text.
        // "1,2,3" passes, but "1,2" fails after its second number, and "1, 2,3" fails because
        // `from_chars` skips no spaces. Any failure gives a default vector instead of the numbers
        // read so far.
        if (error != std::errc() || (isLast ? next != end : next == end || *next != ',')) return {};
        at = next + 1;
    }
    return {numbers[0], numbers[1], numbers[2]};
}

Pixels ExtensionMethods::ToTexture2D(const Picture& sprite) {
    return sprite.Read();
}
