#pragma once

#include <optional>
#include <vector>

/// Finds room for pictures on one texture page. The page is divided into horizontal shelves, and each shelf into spans.
/// Freed spans and empty shelves merge with their free neighbours.
class PageRoom {
public:
    explicit PageRoom(int size) : size(size), shelves{{0, size, {{0, size}}}} {}

    struct Place {
        int x, y;
    };
    std::optional<Place> Take(int width, int height);
    void Free(int x, int y, int width);

private:
    struct Span {
        int x, width;
    };
    struct Shelf {
        int y, height;
        std::vector<Span> free;  ///< from left to right
    };
    bool IsEmpty(const Shelf& shelf) const { return shelf.free.size() == 1 && shelf.free[0].width == size; }
    void JoinEmptyShelves();

    int size;
    std::vector<Shelf> shelves;  ///< from the bottom up, without gaps
};
