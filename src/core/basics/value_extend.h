#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/math.h"

class Picture;
struct Pixels;

// In no layout today. For code that turns numbers, vectors and pictures from one form into another.

/// 16-bit numbers as the rest of the game counts.
class IntegerExtend {
public:
    static int Int16ToInt32(std::uint16_t value) { return value; }
    static std::vector<int> ToInt32Array(std::span<const std::uint16_t> values) {
        return {values.begin(), values.end()};
    }
};

/// Vectors of two and three numbers, and as text.
class VectorExtend {
public:
    static Vec2 Vector3ToVector2(Vec3 vector) { return vector.XY(); }
    static Vec3 Vector2ToVector3(Vec2 vector) { return vector; }
    static std::vector<Vec2> ToVector2Array(std::span<const Vec3> vectors);
    static std::vector<Vec3> ToVector3Array(std::span<const Vec2> vectors);
    /// "1.5,0,-2"
    static std::string ToSerializedString(Vec3 vector);
    /// The zero vector for anything else than three numbers.
    static Vec3 ToVector3(std::string_view text);
};

class ExtensionMethods {
public:
    /// The picture's own pixels, without the neighbours that share its texture.
    static Pixels ToTexture2D(const Picture& sprite);
};

/// Setters that tell whether something changed.
class SetPropertyUtilityExt {
public:
    static bool SetColor(Color& currentValue, Color newValue) {
        return std::exchange(currentValue, newValue) != newValue;
    }
    /// Two objects are the same when their contents are equal.
    template <class T>
    static bool SetClass(std::shared_ptr<T>& currentValue, std::shared_ptr<T> newValue) {
        if (currentValue == newValue || (currentValue && newValue && *currentValue == *newValue)) return false;
        currentValue = std::move(newValue);
        return true;
    }
};
