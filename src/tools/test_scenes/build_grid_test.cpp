/*
 * Fills a grid with random obstacles and, on request, takes the free place for a shape that is the
 * fewest steps from a start cell. `Check` reads the input and starts a search that spreads in
 * waves; at each new cell the placements covering it are tried in turn, and the first that fits is
 * written into `mgsArray`. The markers copy that array only when the pointer is pressed, not when
 * a search ends. `FirstStep` must have filled `markers` before `Step` or `CheckObjectPostion`
 * reads them.
 */
#include "tools/test_scenes/build_grid_test.h"

#include <algorithm>

#include "engine/base/debug.h"
#include "engine/base/parts.h"
#include "engine/base/random.h"
#include "engine/draw/sprite.h"
#include "engine/input/pointer.h"
#include "engine/scene/register.h"
#include "engine/ui/text_input.h"

template class RegisterClass<SceneObjectTestItem>;
template class RegisterClass<BuildGrid_Test>;

namespace {
using Shape = std::vector<Point>;

/// Returns all placements of the shape that cover the cell {0, 0}, in the order in which they are tried.
std::vector<Shape> WaysOf(BuildGrid_Test::FindObejctShapeEnum shape) {
    using enum BuildGrid_Test::FindObejctShapeEnum;
    switch (shape) {
        case Shape1_1:
            return {{{0, 0}}};
        case Shape1_2:
            return {{{0, 0}, {1, 0}}, {{0, 0}, {-1, 0}}};
        case Shape2_1:
            return {{{0, 0}, {0, -1}}, {{0, 0}, {0, 1}}};
        case Shape2_2:
            return {{{0, 0}, {0, 1}, {1, 1}, {1, 0}},
                    {{0, 0}, {-1, 0}, {-1, 1}, {0, 1}},
                    {{0, 0}, {1, 0}, {1, -1}, {0, -1}},
                    {{0, 0}, {-1, 0}, {-1, -1}, {0, -1}}};
    }
    // A number outside 0 to 3 has no placements, so a search for it takes nothing.
    return {};
}

int DrawTerrain() {
    const int roll = RandomInt(0, 100);
    if (roll < 65) return 2;
    return roll < 80 ? 1 : 0;
}
}  // namespace

void SceneObjectTestItem::TerrainState(int state) {
    terrainState = state;
    Recolor();
}

void SceneObjectTestItem::CheckeState(int state) {
    checkeState = state;
    Recolor();
}

void SceneObjectTestItem::Recolor() {
    Color color{1, 1, 1, 1};
    if (checkeState == BuildGrid_Test::kObstacle) color = {0, 0, 0, 1};
    if (checkeState == BuildGrid_Test::kTaken) color = {1, 0, 0, 1};
    Object().Get<Sprite>()->SetColor(color);
}

void BuildGrid_Test::FirstStep() {
    constexpr float kGap = 0.84f;
    for (int x = 0; x < kSide; ++x) {
        for (int y = 0; y < kSide; ++y) {
            auto& marker = *Predef->Clone(&Object()).Get<SceneObjectTestItem>();
            marker.TerrainState(DrawTerrain());
            marker.x = x;
            marker.y = y;
            marker.Object().SetLocalPosition(Vec3(Point(x, y)) * kGap);
            marker.Object().SetActive(true);
            markers[{x, y}] = &marker;
        }
    }
    for (int& cell : mgsArray) cell = RandomInt(0, 100) > 70 ? kObstacle : kFree;
}

void BuildGrid_Test::Step(float) {
    if (!PrimaryPointer::WasPressed()) return;
    for (const auto& marker : markers) marker->CheckeState(mgsArray[{marker->x, marker->y}]);
}

bool BuildGrid_Test::CheckObjectPostion(int x, int y) const {
    return markers[{x, y}]->TerrainState() != 0;
}

void BuildGrid_Test::Check() {
    std::string_view start = inputOne->Text();
    // Declarators are initialised from left to right, so x takes its part off `start` before y
    // reads the rest.
    const auto x = ReadNumber<int>(TakePart(start, ",")), y = ReadNumber<int>(start);
    const auto shape = ReadNumber<int>(inputTwo->Text());
    if (!x || !y || !shape) return Debug::LogWarning("the start is written x,y and the shape is a number from 0 to 3");
    Type = static_cast<FindObejctShapeEnum>(*shape);
    FindIt = false;
    FindAllPostion({{*x, *y}});
    // The marks must be cleared, else the next search would skip the cells this one visited.
    std::ranges::fill(CArray, 0);
}

void BuildGrid_Test::FindAllPostion(std::vector<Point> cells) {
    // The exchange empties `cells` while the old wave is walked, so `Extrusion` can collect the
    // next wave in it.
    while (!cells.empty()) {
        for (const Point cell : std::exchange(cells, {})) Extrusion(cell, cells);
    }
}

void BuildGrid_Test::Extrusion(Point cell, std::vector<Point>& next) {
    constexpr Point checkArray[] = {{0, 0}, {0, 1}, {0, -1}, {-1, 0}, {1, 0}};
    for (const Point offset : checkArray) {
        const Point place = cell + offset;
        if (FindIt || !CArray.Contains(place) || CArray[place] != 0) continue;
        FindIt = FindPostion(place);
        if (FindIt) FindVector2 = place;
        // Marked even if nothing fits here, so the search passes through obstacles, and a cell
        // such as {1, 1}, next to both {1, 0} and {0, 1}, is queued once.
        CArray[place] = 3;
        next.push_back(place);
    }
}

bool BuildGrid_Test::FindPostion(Point cell) {
    for (Shape& shape : WaysOf(Type)) {
        for (Point& part : shape) part = part + cell;
        // All parts are tested before one is written, so a placement that fails leaves the grid
        // unchanged.
        if (!std::ranges::all_of(shape, [&](Point part) { return JugeRand(part); })) continue;
        for (const Point part : shape) mgsArray[part] = kTaken;
        allFindPostion = shape;
        return true;
    }
    return false;
}
