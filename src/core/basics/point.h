#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <string>
#include <type_traits>

#include "engine/base/math.h"

/// Address of a board cell; y grows northwards.
struct Point {
    int x = 0, y = 0;

    static const Point zero, one, north, south, west, east, northEast, northWest, southEast, southWest;
    /// The eight offsets around a cell, edge neighbours first. Terrain patterns rely on this order.
    static const std::array<Point, 8> neighbour;

    constexpr Point() = default;
    constexpr Point(int x, int y) : x(x), y(y) {}
    /// Rounds both coordinates to the nearest integer, and halves to the nearest even integer.
    explicit Point(Vec2 position);
    explicit Point(Vec3 position) : Point(position.XY()) {}
    /// Returns the cell that contains the position: both coordinates are rounded down.
    static Point Floor(Vec2 position);
    static Point Floor(Vec3 position) { return Floor(position.XY()); }

    constexpr explicit operator Vec2() const { return {static_cast<float>(x), static_cast<float>(y)}; }
    constexpr explicit operator Vec3() const { return Vec2(*this); }

    constexpr Point Up() const;
    constexpr Point Down() const;
    constexpr Point Left() const;
    constexpr Point Right() const;
    constexpr Point UpLeft() const;
    constexpr Point UpRight() const;
    constexpr Point DownLeft() const;
    constexpr Point DownRight() const;
    /// Returns the cells to the left, above, to the right and below, in this order.
    constexpr std::array<Point, 4> Surrounded() const;

    /// True if x or y differs by exactly 1, even if the other coordinate differs by more.
    constexpr bool CheckAdjacent(Point other) const {
        const int dx = other.x - x, dy = other.y - y;
        return dx == 1 || dx == -1 || dy == 1 || dy == -1;
    }
    /// Compares for sorting: points with a greater x + y come first.
    constexpr int ComparTo(Point other) const {
        const int mine = x + y, others = other.x + other.y;
        return (mine < others) - (mine > others);
    }
    template <class Other>
    constexpr bool Equals(const Other& other) const {
        if constexpr (std::is_same_v<Other, Point>) return *this == other;
        return false;
    }
    constexpr int GetHashCode() const { return x ^ y; }
    std::string ToString() const;

    friend constexpr Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr Point operator*(Point a, int factor) { return {a.x * factor, a.y * factor}; }
    friend constexpr bool operator==(Point, Point) = default;
};

inline constexpr Point Point::zero{0, 0}, Point::one{1, 1};
inline constexpr Point Point::north{0, 1}, Point::south{0, -1}, Point::west{-1, 0}, Point::east{1, 0};
inline constexpr Point Point::northEast{1, 1}, Point::northWest{-1, 1};
inline constexpr Point Point::southEast{1, -1}, Point::southWest{-1, -1};
inline constexpr std::array<Point, 8> Point::neighbour{south,     east,      north,     west,
                                                       southEast, northEast, northWest, southWest};

constexpr Point Point::Up() const {
    return *this + north;
}
constexpr Point Point::Down() const {
    return *this + south;
}
constexpr Point Point::Left() const {
    return *this + west;
}
constexpr Point Point::Right() const {
    return *this + east;
}
constexpr Point Point::UpLeft() const {
    return *this + northWest;
}
constexpr Point Point::UpRight() const {
    return *this + northEast;
}
constexpr Point Point::DownLeft() const {
    return *this + southWest;
}
constexpr Point Point::DownRight() const {
    return *this + southEast;
}
constexpr std::array<Point, 4> Point::Surrounded() const {
    return {Left(), Up(), Right(), Down()};
}

/// The hash for standard hash tables. Unlike `GetHashCode`, it is different for each cell of a board.
template <>
struct std::hash<Point> {
    std::size_t operator()(Point point) const noexcept {
        const auto x = static_cast<std::uint32_t>(point.x), y = static_cast<std::uint32_t>(point.y);
        return (std::uint64_t{x} << 32 | y) * 0x9E3779B97F4A7C15ull >> 16;
    }
};

/// Equality and hash for tables that use `GetHashCode`.
struct FastPointEqualityComparer {
    static constexpr bool Equals(Point first, Point second) { return first == second; }
    static constexpr int GetHashCode(Point point) { return point.GetHashCode(); }
};
