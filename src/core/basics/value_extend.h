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

// The game uses none of the classes in this file at present.

/// Converts 16-bit numbers to `int`.
class IntegerExtend {
public:
    static int Int16ToInt32(std::uint16_t value) { return value; }
    static std::vector<int> ToInt32Array(std::span<const std::uint16_t> values) {
        return {values.begin(), values.end()};
    }
};

/// Converts vectors between two and three dimensions, and to and from text.
class VectorExtend {
public:
    static Vec2 Vector3ToVector2(Vec3 vector) { return vector.XY(); }
    static Vec3 Vector2ToVector3(Vec2 vector) { return vector; }
    static std::vector<Vec2> ToVector2Array(std::span<const Vec3> vectors);
    static std::vector<Vec3> ToVector3Array(std::span<const Vec2> vectors);
    /// Returns a text such as "1.5,0,-2".
    static std::string ToSerializedString(Vec3 vector);
    /// Returns the zero vector unless the text consists of three numbers.
    static Vec3 ToVector3(std::string_view text);
};

class ExtensionMethods {
public:
    /// Returns only the pixels of this picture, not the rest of the texture that contains it.
    static Pixels ToTexture2D(const Picture& sprite);
};

/// Setters that return true if the value has changed.
class SetPropertyUtilityExt {
public:
    static bool SetColor(Color& currentValue, Color newValue) {
        return std::exchange(currentValue, newValue) != newValue;
    }
    /// Compares the objects, not the pointers.
    template <class T>
    static bool SetClass(std::shared_ptr<T>& currentValue, std::shared_ptr<T> newValue) {
        if (currentValue == newValue || (currentValue && newValue && *currentValue == *newValue)) return false;
        currentValue = std::move(newValue);
        return true;
    }
};
