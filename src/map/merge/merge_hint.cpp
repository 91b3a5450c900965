/*
 * Picks the cells of a merge hint by looking for two adjacent cells and a third one to drag next
 * to them.
 */
#include "map/merge/merge_hint.h"

#include <algorithm>
#include <cstdlib>

static bool AreNeighbours(Point one, Point other) {
    return std::abs(one.x - other.x) + std::abs(one.y - other.y) == 1;
}

std::vector<Point> CellsToMerge(std::span<const Point> cells) {
    for (const Point target : cells) {
        const auto partner = std::ranges::find_if(cells, [=](Point cell) { return AreNeighbours(cell, target); });
        if (partner == cells.end()) continue;
        const auto third = std::ranges::find_if(cells, [&](Point cell) { return cell != target && cell != *partner; });
        if (third != cells.end()) return {*third, target, *partner};
    }
    // Reached if no two cells touch or there is no third cell.
    return {cells[0], cells[1]};
}
