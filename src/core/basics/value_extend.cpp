/*
 * Converts arrays of vectors element by element, and a vector to comma-separated text and back.
 * Reading is all or nothing: one bad number discards the other two.
 */
#include "core/basics/value_extend.h"

#include <algorithm>

#include "engine/base/format.h"
#include "engine/base/parts.h"
#include "engine/draw/picture.h"

std::vector<Vec2> VectorExtend::ToVector2Array(std::span<const Vec3> vectors) {
    // Sized in advance, because `transform` assigns to existing elements and does not append.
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
    // "1,2" and "1,2,3,4" are refused here. After that, two parts are taken off the front and the
    // remaining text is the third number.
    if (std::ranges::count(text, ',') != 2) return {};
    const auto x = ReadNumber<float>(TakePart(text, ","));
    const auto y = ReadNumber<float>(TakePart(text, ","));
    const auto z = ReadNumber<float>(text);
    return x && y && z ? Vec3(*x, *y, *z) : Vec3();
}

Pixels ExtensionMethods::ToTexture2D(const Picture& sprite) {
    return sprite.Read();
}
