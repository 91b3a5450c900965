/*
 * Checks the drawing tools by performing whole strokes on a 7 x 5 map and comparing the map as
 * text. Stroke passes a tool through the order of calls that a mouse drag makes: preview, button
 * down, move, preview, button up. Each stroke is one step of the map's undo history. Shapes whose
 * cells matter more than the stroke are asked for their region directly.
 */
#include "map/tilemap/tile_tools.h"

#include <gmock/gmock.h>

#include "engine/scene/object.h"
#include "map/tilemap/scriptable_tile.h"
#include "map/tilemap/tile_map.h"

namespace tools = Universal::TileMapping;
using testing::ElementsAre;

namespace {

struct TileTools : testing::Test {
    TileTools() { map.ResizeMap(7, 5, false); }

    void Stroke(tools::ScriptableTool&& tool, Point from, Point to, const TilePtr& tile) {
        tool.GetRegion(from, tile, &map);
        tool.OnClickDown(from, tile, &map);
        tool.OnClick(to, tile, &map);
        tool.GetRegion(to, tile, &map);
        tool.OnClickUp(to, tile, &map);
    }
    /// Returns the map as text, the top row first.
    std::vector<std::string> Rows() const {
        std::vector<std::string> rows;
        for (int y = 4; y >= 0; --y) {
            std::string& row = rows.emplace_back();
            // A dot is an empty cell, # is stone and ~ is a tile other than stone.
            for (int x = 0; x < 7; ++x) row += !map.GetTileAt(x, y) ? '.' : map.GetTileAt(x, y) == stone ? '#' : '~';
        }
        return rows;
    }

    TileMap& map = SceneObject::Create("map").Add<TileMap>();
    const TilePtr stone = std::make_shared<SimpleTile>(), water = std::make_shared<SimpleTile>();
};

}  // namespace

TEST_F(TileTools, FillStopsAtOutlinesAndEachStrokeIsOneUndoStep) {
    tools::Ellipse ring;
    ring.filled = false;
    Stroke(std::move(ring), {6, 4}, {0, 0}, stone);
    // The outline touches itself only at corners in places: (2, 3) inside is diagonal to (1, 4)
    // outside. The corners stay empty, so the fill spreads to side neighbours and not diagonally.
    Stroke(tools::Fill(), {3, 2}, {3, 2}, water);
    EXPECT_THAT(Rows(), ElementsAre("..###..", ".#~~~#.", "#~~~~~#", ".#~~~#.", "..###.."));

    tools::Eraser eraser;
    eraser.radius = 2;
    eraser.shape = tools::BrushShape::Circle;
    Stroke(std::move(eraser), {0, 2}, {0, 2}, stone);
    // Radius 2 reaches one cell beyond the centre: (0, 2) and (1, 2) are erased, (2, 2) stays.
    EXPECT_EQ(Rows()[2], "..~~~~#");
    map.Undo();
    map.Undo();
    EXPECT_EQ(Rows()[2], "#.....#");
    map.Undo();
    EXPECT_THAT(Rows(), testing::Each("......."));
}

TEST_F(TileTools, ShapesCoverTheirCells) {
    tools::Line line;
    line.end = {4, 2};
    // The line rises by half a cell per step, and halves go up: y = 0.5 becomes 1 and 1.5 becomes
    // 2.
    EXPECT_THAT(line.GetRegion({}, stone, &map),
                ElementsAre(Point(0, 0), Point(1, 1), Point(2, 1), Point(3, 2), Point(4, 2)));
    line.end = {0, -2};
    // The region is not cut at the map's border: y = -1 and -2 are still listed.
    EXPECT_THAT(line.GetRegion({}, stone, &map), ElementsAre(Point(0, 0), Point(0, -1), Point(0, -2)));
    EXPECT_EQ(line.Name(), "Line");

    tools::Rectangle frame;
    frame.filled = false;
    Stroke(std::move(frame), {2, 2}, {0, 0}, stone);
    EXPECT_THAT(Rows(), ElementsAre(".......", ".......", "###....", "#.#....", "###...."));

    tools::Brush brush;
    // A radius r covers 2r - 1 cells per side. 0 counts like 1 and gives one cell, and 127 = 2 *
    // 64 - 1 shows that 100 is limited to 64.
    for (const auto& [radius, cells] : {std::pair(0, 1), std::pair(100, 127 * 127)}) {
        brush.radius = radius;
        EXPECT_EQ(std::ssize(brush.GetRegion({}, stone, nullptr)), cells);
    }
}
