/*
 * Draws the map editor's helper lines through up to three line objects that `FirstStep` creates.
 * Outside the editor it creates none, and the drawing methods then stop at their null checks.
 * `Fill` turns a range of cells into segments for all three, using the positions that the tile map
 * computes. `Step` keeps the outline at the position of `tran`.
 */
#include "map/tilemap/map_util.h"

#include "engine/draw/lines.h"
#include "engine/scene/register.h"
#include "map/land/terrain_editor_model.h"
#include "map/tilemap/tile_map.h"

template class RegisterClass<MapUtil>;

constinit Ref<MapUtil> MapUtil::instance;

static constexpr Color kGridColor{0.5f, 0.5f, 0.5f, 0.5f};
// From a cell's origin, its lowest corner, to its middle on an isometric map with the default cell
// height: 1.5 / 2 = 0.75.
static constexpr Vec2 kCellMiddle{0, 0.75f};

// Creates the lines only if the map editor is running.
void MapUtil::FirstStep() {
    instance = this;
    if (!TerrainEditorModel::IsRunMapEditor()) return;
    line = MakeLine("Line");
    line->SetColor(kGridColor);
    DrawMapGridLine(tileMap->MapWidth(), tileMap->MapHeight());
    if (!tran) return;
    newLine = MakeLine("NewLine");
    Fill(*newLine, Point::zero, Point::one, -kCellMiddle);
    listLine = MakeLine("listLine");
}

void MapUtil::Step(float) {
    if (tran && newLine) newLine->Object().SetPosition(tran->Position());
}

Ref<LineSegments> MapUtil::MakeLine(std::string_view name) {
    auto& lines = SceneObject::Create(name, &Object()).Add<LineSegments>();
    lines.SetWidth(0.1f);
    lines.SetSortingLayer("UI");
    lines.SetSortingOrder(-2);
    return &lines;
}

// Replaces the old segments. `from` and `to` are corners of the grid and both are included, so {0,
// 0} to {2, 1}, an area of 2 by 1 cells, gives two lines along x and three along y.
void MapUtil::Fill(LineSegments& lines, Point from, Point to, Vec2 shift) const {
    const auto place = [&](int x, int y) { return tileMap->Coordinate2WorldPosition(Point(x, y)).XY() + shift; };
    lines.Clear();
    for (int y = from.y; y <= to.y; ++y) lines.Add(place(from.x, y), place(to.x, y));
    for (int x = from.x; x <= to.x; ++x) lines.Add(place(x, from.y), place(x, to.y));
}

void MapUtil::DrawMapGridLine(int width, int height) {
    if (line) Fill(*line, Point::zero, {width, height}, {});
}

void MapUtil::DrawGrid(Vec2 start, Vec2 end) {
    if (line) line->Add(start, end);
}

void MapUtil::DisableDraw() {
    if (line) line->SetVisible(false);
}

void MapUtil::EnableDraw() {
    if (line) line->SetVisible(true);
}

// An area with fewer than two numbers has no width and height, so the earlier outline stays.
void MapUtil::DrawGridHightLight(std::span<const int> area) {
    if (!newLine || area.size() < 2) return;
    tran->SetPosition(kCellMiddle);
    Fill(*newLine, Point::zero, {area[0], area[1]}, -kCellMiddle);
}

void MapUtil::DrawGridHightLight(Vec2 start, Vec2 end) {
    if (newLine) newLine->Add(start, end);
}

void MapUtil::DrawListLineGrid(int x0, int x1, int y0, int y1) {
    if (listLine) Fill(*listLine, {x0, y0}, {x1, y1}, {});
}

void MapUtil::ClearLineList() {
    if (listLine) listLine->Clear();
}
