/*
 * Supplies small value types for positions, colours, rectangles and 2D transformations; operators
 * return new values, and only += and -= change their left side. Affine builds on the vectors:
 * Apply maps a point, operator* chains two transformations, and Inverse undoes one. Equality
 * compares floats exactly, so results that differ by a rounding error are unequal.
 */
#pragma once

#include <cmath>

/// Vectors of two, three and four floats. x points right and y up; a smaller z is nearer to the camera.
struct Vec2 {
    float x = 0, y = 0;
    friend constexpr bool operator==(const Vec2&, const Vec2&) = default;
};
struct Vec3 {
    float x = 0, y = 0, z = 0;
    constexpr Vec3() = default;
    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
    constexpr Vec2 XY() const { return {x, y}; }
    friend constexpr bool operator==(const Vec3&, const Vec3&) = default;
};
struct Vec4 {
    float x = 0, y = 0, z = 0, w = 0;
    friend constexpr bool operator==(const Vec4&, const Vec4&) = default;
};

constexpr Vec2 operator+(Vec2 a, Vec2 b) {
    return {a.x + b.x, a.y + b.y};
}
constexpr Vec2 operator-(Vec2 a, Vec2 b) {
    return {a.x - b.x, a.y - b.y};
}
constexpr Vec2 operator-(Vec2 a) {
    return {-a.x, -a.y};
}
constexpr Vec2 operator*(Vec2 a, float s) {
    return {a.x * s, a.y * s};
}
// Multiplies x by x and y by y: (2, 3) * (4, 5) is (8, 15), whereas Dot gives 23.
constexpr Vec2 operator*(Vec2 a, Vec2 b) {
    return {a.x * b.x, a.y * b.y};
}
constexpr Vec2 operator/(Vec2 a, float s) {
    return {a.x / s, a.y / s};
}
constexpr Vec3 operator+(Vec3 a, Vec3 b) {
    return {a.x + b.x, a.y + b.y, a.z + b.z};
}
constexpr Vec3 operator-(Vec3 a, Vec3 b) {
    return {a.x - b.x, a.y - b.y, a.z - b.z};
}
constexpr Vec3 operator-(Vec3 a) {
    return {-a.x, -a.y, -a.z};
}
constexpr Vec3 operator*(Vec3 a, float s) {
    return {a.x * s, a.y * s, a.z * s};
}
constexpr Vec3 operator/(Vec3 a, float s) {
    return {a.x / s, a.y / s, a.z / s};
}
constexpr Vec2& operator+=(Vec2& a, Vec2 b) {
    return a = a + b;
}
constexpr Vec2& operator-=(Vec2& a, Vec2 b) {
    return a = a - b;
}
constexpr Vec3& operator+=(Vec3& a, Vec3 b) {
    return a = a + b;
}
constexpr Vec3& operator-=(Vec3& a, Vec3 b) {
    return a = a - b;
}

constexpr float Dot(Vec2 a, Vec2 b) {
    return a.x * b.x + a.y * b.y;
}
inline float Length(Vec2 a) {
    return std::sqrt(Dot(a, a));
}
inline float Length(Vec3 a) {
    return std::sqrt(a.x * a.x + a.y * a.y + a.z * a.z);
}
inline float Distance(Vec2 a, Vec2 b) {
    return Length(a - b);
}
inline float Distance(Vec3 a, Vec3 b) {
    return Length(a - b);
}

// Expects low <= high. NaN fails both comparisons and is returned unchanged.
constexpr float Clamp(float v, float low, float high) {
    return v < low ? low : v > high ? high : v;
}
constexpr float Clamp01(float v) {
    return Clamp(v, 0, 1);
}
// t is not limited to 0 to 1: Lerp(10, 20, 1.5) is 25. Pass t through Clamp01 where overshooting
// is unwanted.
constexpr float Lerp(float a, float b, float t) {
    return a + (b - a) * t;
}
constexpr Vec2 Lerp(Vec2 a, Vec2 b, float t) {
    return a + (b - a) * t;
}
constexpr Vec3 Lerp(Vec3 a, Vec3 b, float t) {
    return a + (b - a) * t;
}

constexpr float kDegreesToRadians = 3.14159265358979f / 180.0f;

/// Red, green, blue and alpha from 0 to 1.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    friend constexpr bool operator==(const Color&, const Color&) = default;
};
constexpr Color operator*(Color x, Color y) {
    return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a};
}
constexpr Color Lerp(Color x, Color y, float t) {
    return {Lerp(x.r, y.r, t), Lerp(x.g, y.g, t), Lerp(x.b, y.b, t), Lerp(x.a, y.a, t)};
}

/// A rectangle, given by its bottom-left corner and its size.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    constexpr Vec2 Min() const { return {x, y}; }
    constexpr Vec2 Max() const { return {x + width, y + height}; }
    constexpr Vec2 Size() const { return {width, height}; }
    constexpr Vec2 Center() const { return {x + width / 2, y + height / 2}; }
    // The left and bottom edges belong to the rectangle, the right and top edges do not, so a
    // point on an edge shared by two neighbours is in only one of them. A rectangle of width or
    // height 0 contains nothing.
    constexpr bool Contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
    friend constexpr bool operator==(const Rect&, const Rect&) = default;
};

struct Padding {
    float left = 0, right = 0, top = 0, bottom = 0;
    friend constexpr bool operator==(const Padding&, const Padding&) = default;
};

/// A 2D transformation: multiplies x and y by the matrix with the columns (a b) and (c d), and z by `depth`. Then adds
/// t.
struct Affine {
    // The defaults change nothing when applied. Keep the order of the fields, because operator*
    // and Inverse fill them by position.
    float a = 1, b = 0, c = 0, d = 1;
    Vec3 t;
    float depth = 1;

    constexpr Vec2 Apply(Vec2 p) const { return {a * p.x + c * p.y + t.x, b * p.x + d * p.y + t.y}; }
    constexpr Vec3 Apply(Vec3 p) const { return {Apply(p.XY()), p.z * depth + t.z}; }
    constexpr Vec2 ApplyDirection(Vec2 p) const { return {a * p.x + c * p.y, b * p.x + d * p.y}; }
    // Negative if the transformation mirrors, and 0 if it flattens the plane to a line or a point.
    constexpr float Determinant() const { return a * d - b * c; }
    friend constexpr bool operator==(const Affine&, const Affine&) = default;
};
// The product applies q first and then p, so swapping the operands gives a different result in
// general.
constexpr Affine operator*(const Affine& p, const Affine& q) {
    return {p.a * q.a + p.c * q.b, p.b * q.a + p.d * q.b, p.a * q.c + p.c * q.d,
            p.b * q.c + p.d * q.d, p.Apply(q.t),          p.depth * q.depth};
}
/// Returns the inverse. If `m` scales an axis by 0, the inverse does so too.
constexpr Affine Inverse(const Affine& m) {
    const float det = m.Determinant(), first = m.a * m.a + m.b * m.b, second = m.c * m.c + m.d * m.d;
    Affine r{0, 0, 0, 0, {}, m.depth == 0 ? 0 : 1 / m.depth};
    if (det != 0) {
        const float k = 1 / det;
        r.a = m.d * k, r.b = -m.b * k, r.c = -m.c * k, r.d = m.a * k;
    } else if (first > second) {
        // With a determinant of 0 the columns are parallel or zero, so the point is projected onto
        // the longer one. For a = 2 and b = c = d = 0, first is 4 and r.a is 0.5: x = 6 goes back
        // to 3, and y becomes 0. If both columns are zero, r keeps its zeros and nothing is
        // divided by 0.
        r.a = m.a / first, r.c = m.b / first;
    } else if (second > 0) {
        r.b = m.c / second, r.d = m.d / second;
    }
    // Needs the finished matrix of r, because the shift is undone in the scaled space: with a = 2
    // and t.x = 10, r.a is 0.5 and r.t.x is -5, so 10 maps back to 0.
    r.t = {-r.ApplyDirection(m.t.XY()), -m.t.z * r.depth};
    return r;
}
