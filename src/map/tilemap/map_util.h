#pragma once

#include <span>

#include "core/basics/point.h"
#include "engine/scene/component.h"

class LineSegments;
class TileMap;

/// Draws the map editor's lines over a tile map: the grid, the outline under the pointer, and the grid of a selection.
/// Draws nothing outside the editor.
class MapUtil : public Component {
public:
    static constexpr bool kOptionalRefs = true;
    static MapUtil* Instance() { return instance.Get(); }

    void DrawMapGridLine(int width, int height);
    void DrawGrid(Vec2 start, Vec2 end);
    void DisableDraw();
    void EnableDraw();
    void DrawGridHightLight(std::span<const int> area);  ///< `area` contains the width and height in cells
    void DrawGridHightLight(Vec2 start, Vec2 end);
    void DrawListLineGrid(int x0, int x1, int y0, int y1);
    void ClearLineList();

    void FirstStep() override;
    void Step(float seconds) override;

    Ref<TileMap> tileMap;
    Ref<LineSegments> line, newLine, listLine;
    Ref<SceneObject> tran;  ///< the object that `newLine` follows

private:
    Ref<LineSegments> MakeLine(std::string_view name);
    void Fill(LineSegments& lines, Point from, Point to, Vec2 shift) const;

    static constinit Ref<MapUtil> instance;

    BOOST_DESCRIBE_CLASS(MapUtil, (Component), (tileMap, tran), (), ())
};
