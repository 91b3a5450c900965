#pragma once

#include <stdexcept>
#include <vector>

#include "core/basics/point.h"

/// A value for each cell of a rectangle. Iterates column by column from left to right, and upwards in each column.
template <class T>
class Array2D {
public:
    Array2D() = default;
    Array2D(int width, int height)
        : width(width), height(height), values(static_cast<std::size_t>(width) * static_cast<std::size_t>(height)) {}

    int Width() const { return width; }
    int Height() const { return height; }
    bool IsEmpty() const { return values.empty(); }
    bool Contains(Point cell) const { return cell.x >= 0 && cell.y >= 0 && cell.x < width && cell.y < height; }

    /// Throws if the cell is outside the rectangle.
    T& operator[](Point cell) { return values[Index(cell)]; }
    const T& operator[](Point cell) const { return values[Index(cell)]; }

    auto begin() { return values.begin(); }
    auto end() { return values.end(); }
    auto begin() const { return values.begin(); }
    auto end() const { return values.end(); }

private:
    std::size_t Index(Point cell) const {
        if (!Contains(cell)) throw std::out_of_range("no such cell: " + cell.ToString());
        return static_cast<std::size_t>(cell.x) * static_cast<std::size_t>(height) + static_cast<std::size_t>(cell.y);
    }

    int width = 0, height = 0;
    std::vector<T> values;
};
