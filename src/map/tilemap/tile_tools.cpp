/*
 * Turns clicks on a map into sets of cells and paints them as one operation of the map. GetRegion
 * works out the cells for the pointer's position, and the click functions paint them. The first
 * paint or press opens an operation if none is in progress, and OnClickUp finishes it, so a whole
 * drag belongs together. Shapes only record their corners during the drag and paint on release,
 * while a fill paints on the press.
 */
#include "map/tilemap/tile_tools.h"

#include <algorithm>
#include <boost/core/demangle.hpp>
#include <unordered_set>

#include "map/tilemap/tile_map.h"

namespace Universal::TileMapping {
namespace {

using Region = ScriptableTool::Region;

void Begin(TileMap* map) {
    if (map && !map->OperationInProgress()) map->BeginOperation();
}

void Paint(const Region& cells, const TilePtr& tile, TileMap* map) {
    if (!map) return;
    Begin(map);
    for (const Point cell : cells) map->SetTileAt(cell.x, cell.y, tile, true);
}

/// Returns two corners of the rectangle around `a` and `b`: the one with the lowest and the one with the highest
/// coordinates.
std::pair<Point, Point> BoxOf(Point a, Point b) {
    return {{std::min(a.x, b.x), std::min(a.y, b.y)}, {std::max(a.x, b.x), std::max(a.y, b.y)}};
}

/// Returns the upper right quarter of an ellipse's outline, relative to its centre.
Region QuarterOfEllipse(Point radius) {
    const double rx2 = radius.x * radius.x, ry2 = radius.y * radius.y;
    int x = 0, y = radius.y;
    Region quarter{{x, y}};
    for (double decision = std::trunc(ry2 - rx2 * y + rx2 / 4); ry2 * x < rx2 * y; quarter.emplace_back(x, y)) {
        ++x;
        if (decision >= 0) decision -= 2 * rx2 * --y;
        decision += ry2 + 2 * ry2 * x;
    }
    for (double decision = std::trunc(ry2 * (x + 0.5) * (x + 0.5) + rx2 * (y - 1) * (y - 1) - rx2 * ry2); y > 0;
         quarter.emplace_back(x, y)) {
        --y;
        if (decision <= 0) decision += 2 * ry2 * ++x;
        decision += rx2 - 2 * rx2 * y;
    }
    return quarter;
}

}  // namespace

std::string ScriptableTool::Name() const {
    const std::string name = boost::core::demangle(typeid(*this).name());
    // Keeps what follows the last colon, so a qualified name loses its namespaces. Without a
    // colon, rfind gives npos, and adding 1 wraps to 0, which keeps the whole name.
    return name.substr(name.rfind(':') + 1);
}

int ScriptableTool::ID() const {
    // Tools of the same class share an ID. The hash depends on the standard library, so it is no
    // lasting key for saved data.
    return static_cast<int>(std::hash<std::string>()(Name()));
}

void ScriptableTool::OnClickDown(Point, const TilePtr&, TileMap* map) {
    Begin(map);
}

void ScriptableTool::OnClickUp(Point, const TilePtr&, TileMap* map) {
    if (map && map->OperationInProgress()) map->FinishOperation();
}

const Region& ScriptableTool::GetRegion(Point point, const TilePtr&, TileMap*) {
    return region = {point};
}

void Brush::OnClick(Point, const TilePtr& tile, TileMap* map) {
    Paint(region, tile, map);
}

const Region& Brush::GetRegion(Point point, const TilePtr&, TileMap*) {
    radius = std::clamp(radius, 1, 64);
    // The centre cell counts as part of the radius. Radius 3 reaches 2 cells each way: 25 cells
    // for a square, 13 for a circle.
    const int reach = radius - 1;
    region.clear();
    for (int i = -reach; i <= reach; ++i) {
        for (int j = -reach; j <= reach; ++j) {
            if (shape == BrushShape::Square || i * i + j * j <= reach * reach) region.push_back(point + Point(i, j));
        }
    }
    return region;
}

void Pencil::OnClick(Point point, const TilePtr& tile, TileMap* map) {
    Paint({point}, tile, map);
}

void Fill::OnClickDown(Point, const TilePtr& tile, TileMap* map) {
    // Taking the region out leaves it empty, so the next GetRegion searches again instead of
    // returning cells from before the paint.
    if (map) Paint(std::exchange(region, {}), tile, map);
}

// Returns all connected cells with the same tile as `point`, or none if `tile`, the new tile, is null.
const Region& Fill::GetRegion(Point point, const TilePtr& tile, TileMap* map) {
    // While the pointer stays inside the region found last, the search is not repeated.
    if (std::ranges::count(region, point) > 0) return region;
    region.clear();
    if (!tile || !map) return region;
    std::unordered_set<Point> visited;
    const auto visit = [&](Point cell) {
        // The insertion comes last, so only matching cells are marked, and each enters the region
        // once.
        if (map->IsInBounds(cell) && map->GetTileAt(cell) == map->GetTileAt(point) && visited.insert(cell).second) {
            region.push_back(cell);
        }
    };
    visit(point);
    // The region doubles as the queue of the search. It grows inside the loop, so it is read by
    // index and its size is checked anew each time.
    for (std::size_t next = 0; next < region.size(); ++next) {
        for (const Point step : {Point::north, Point::east, Point::south, Point::west}) visit(region[next] + step);
    }
    return region;
}

// --- shapes

void CustomShape::OnClickDown(Point point, const TilePtr&, TileMap* map) {
    Begin(map);
    if (map) start = end = point;
}

void CustomShape::OnClick(Point point, const TilePtr&, TileMap* map) {
    Begin(map);
    if (map) end = point;
}

void CustomShape::OnClickUp(Point point, const TilePtr& tile, TileMap* map) {
    if (!map) return;
    // Paints what the last GetRegion returned. Paint also opens an operation if none is in
    // progress, so there is one to finish.
    Paint(std::exchange(region, {}), tile, map);
    map->FinishOperation();
    // Equal corners end the shape, and GetRegion goes back to the single cell under the pointer.
    start = end = point;
}

const Region& CustomShape::GetRegion(Point point, const TilePtr&, TileMap*) {
    return region = start == end ? Region{point} : Trace();
}

Region Line::Trace() const {
    const Point way = end - start, diagonal((way.x > 0) - (way.x < 0), (way.y > 0) - (way.y < 0));
    const Point straight = std::abs(way.y) < std::abs(way.x) ? Point(diagonal.x, 0) : Point(0, diagonal.y);
    const auto [shorter, longer] = std::minmax({std::abs(way.x), std::abs(way.y)});
    Region cells{start};
    // Each step moves along the longer axis, and diagonally whenever the counter reaches `longer`.
    // From (0, 0) to (5, 2) the counter runs 4, 6, 3, 5, 2, giving (1, 0), (2, 1), (3, 1), (4, 2),
    // (5, 2). Equal ends would make `longer` zero and break the remainder below.
    for (int counter = longer / 2 + shorter; std::ssize(cells) <= longer; counter += shorter) {
        cells.push_back(cells.back() + (counter >= longer ? diagonal : straight));
        counter %= longer;
    }
    return cells;
}

Region Rectangle::Trace() const {
    const auto [low, high] = BoxOf(start, end);
    Region cells;
    for (int x = low.x; x <= high.x; ++x) {
        for (int y = low.y; y <= high.y; ++y) {
            if (filled || x == low.x || x == high.x || y == low.y || y == high.y) cells.emplace_back(x, y);
        }
    }
    return cells;
}

Region Ellipse::Trace() const {
    const auto [low, high] = BoxOf(start, end);
    const Point centre = low + Point((high.x - low.x) / 2, (high.y - low.y) / 2);
    Region cells;
    std::unordered_set<Point> known;
    for (const Point corner : QuarterOfEllipse(high - centre)) {
        // An outline needs only the mirror images of a corner, so the step jumps from -x to x. At
        // least 1 is needed, or a coordinate of 0 would loop forever. A filled ellipse visits all
        // cells between the images.
        const Point step = filled ? Point::one : Point(std::max(2 * corner.x, 1), std::max(2 * corner.y, 1));
        for (int x = -corner.x; x <= corner.x; x += step.x) {
            for (int y = -corner.y; y <= corner.y; y += step.y) {
                // Mirrored corners and filled boxes overlap, so the set keeps each cell from being
                // listed twice.
                if (known.insert(centre + Point(x, y)).second) cells.push_back(centre + Point(x, y));
            }
        }
    }
    return cells;
}

}  // namespace Universal::TileMapping
