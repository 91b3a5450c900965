/*
 * Packs pictures into shelves by best fit. Take picks the lowest shelf with a wide enough span and
 * cuts an empty shelf down to the picture's height; Free undoes this by merging spans, then
 * shelves that became empty.
 */
#include "engine/draw/room.h"

#include <algorithm>

std::optional<PageRoom::Place> PageRoom::Take(int width, int height) {
    Shelf* best = nullptr;
    for (Shelf& shelf : shelves) {
        // A shelf in use may be at most twice as high as the picture, which limits waste: height
        // 30 may go into 60, but not 61.
        const bool fits = shelf.height >= height && (IsEmpty(shelf) || shelf.height <= 2 * height) &&
                          std::any_of(shelf.free.begin(), shelf.free.end(), [&](Span s) { return s.width >= width; });
        if (fits && (!best || shelf.height < best->height)) best = &shelf;
    }
    if (!best) return std::nullopt;
    if (IsEmpty(*best) && best->height > height) {
        const Shelf rest{best->y + height, best->height - height, {{0, size}}};
        best->height = height;
        // The insertion may move all shelves in memory, so `best` is found again, just before the
        // new one.
        best = &*std::prev(shelves.insert(shelves.begin() + (best - shelves.data()) + 1, rest));
    }
    const auto span = std::find_if(best->free.begin(), best->free.end(), [&](Span s) { return s.width >= width; });
    const Place place{span->x, best->y};
    span->x += width, span->width -= width;
    if (span->width == 0) best->free.erase(span);
    return place;
}

void PageRoom::Free(int x, int y, int width) {
    // `y` must be the bottom of a shelf, as Take returned it.
    const auto shelf = std::find_if(shelves.begin(), shelves.end(), [&](const Shelf& s) { return s.y == y; });
    auto& free = shelf->free;
    auto next = std::find_if(free.begin(), free.end(), [&](Span s) { return s.x > x; });
    next = free.insert(next, {x, width});
    if (next + 1 != free.end() && next->x + next->width == next[1].x) {
        next->width += next[1].width;
        free.erase(next + 1);
    }
    if (next != free.begin() && next[-1].x + next[-1].width == next->x) {
        next[-1].width += next->width;
        free.erase(next);
    }
    if (IsEmpty(*shelf)) JoinEmptyShelves();
}

void PageRoom::JoinEmptyShelves() {
    // `i` stays put after a merge, so longer runs of empty shelves join too.
    for (std::size_t i = 1; i < shelves.size();) {
        if (IsEmpty(shelves[i - 1]) && IsEmpty(shelves[i])) {
            shelves[i - 1].height += shelves[i].height;
            shelves.erase(shelves.begin() + static_cast<std::ptrdiff_t>(i));
        } else {
            ++i;
        }
    }
}
