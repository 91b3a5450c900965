#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/basics/point.h"
#include "engine/input/keys.h"
#include "map/tilemap/tile_history.h"

class TileMap;

/// In no layout today. For a tile-map editor: its tools. They stand apart because the engine has a `Rectangle` of its
/// own.
namespace Universal::TileMapping {

/// Paints tiles so that one stroke is one step of the map's history. The editor asks for the region under the pointer,
/// then passes down, held and up; most tools paint the region that was asked for last. No tile erases, no map does
/// nothing.
class ScriptableTool {
public:
    using Region = std::vector<Point>;

    virtual ~ScriptableTool() = default;
    std::string Name() const;
    int ID() const;
    virtual Key Shortcut() const { return {}; }
    virtual std::string_view Description() const { return {}; }

    virtual void OnClick(Point point, const TilePtr& tile, TileMap* map) = 0;
    virtual void OnClickDown(Point point, const TilePtr& tile, TileMap* map);
    virtual void OnClickUp(Point point, const TilePtr& tile, TileMap* map);
    virtual const Region& GetRegion(Point point, const TilePtr& tile, TileMap* map);

    Region region;
};

enum class BrushShape : int { Square, Circle };

class Brush : public ScriptableTool {
public:
    Key Shortcut() const override { return Key('b'); }
    std::string_view Description() const override { return "A simple brush"; }
    void OnClick(Point point, const TilePtr& tile, TileMap* map) override;
    void OnClickDown(Point point, const TilePtr& tile, TileMap* map) override { OnClick(point, tile, map); }
    const Region& GetRegion(Point point, const TilePtr& tile, TileMap* map) override;

    int radius = 1;  ///< 1 is a single cell
    BrushShape shape = BrushShape::Square;
};

class Eraser : public Brush {
public:
    Key Shortcut() const override { return Key('e'); }
    std::string_view Description() const override { return "Sets the painted tile to nothing"; }
    void OnClick(Point point, const TilePtr&, TileMap* map) override { Brush::OnClick(point, nullptr, map); }
};

class Pencil : public ScriptableTool {
public:
    Key Shortcut() const override { return Key('p'); }
    std::string_view Description() const override { return "The simplest brush"; }
    void OnClick(Point point, const TilePtr& tile, TileMap* map) override;
    void OnClickDown(Point point, const TilePtr& tile, TileMap* map) override { OnClick(point, tile, map); }
};

class Fill : public ScriptableTool {
public:
    Key Shortcut() const override { return Key('f'); }
    std::string_view Description() const override { return "A flood fill tool"; }
    void OnClick(Point, const TilePtr&, TileMap*) override {}
    void OnClickDown(Point point, const TilePtr& tile, TileMap* map) override;
    const Region& GetRegion(Point point, const TilePtr& tile, TileMap* map) override;
};

/// Changes nothing: the editor reads the tile under it.
class TilePicker : public ScriptableTool {
public:
    Key Shortcut() const override { return Key('t'); }
    std::string_view Description() const override { return "Sets the primary tile to whatever you click"; }
    void OnClick(Point, const TilePtr&, TileMap*) override {}
    void OnClickDown(Point, const TilePtr&, TileMap*) override {}
    void OnClickUp(Point, const TilePtr&, TileMap*) override {}
};

/// Is stretched between two cells and painted on release.
class CustomShape : public ScriptableTool {
public:
    void OnClick(Point point, const TilePtr& tile, TileMap* map) override;
    void OnClickDown(Point point, const TilePtr& tile, TileMap* map) override;
    void OnClickUp(Point point, const TilePtr& tile, TileMap* map) override;
    const Region& GetRegion(Point point, const TilePtr& tile, TileMap* map) override;

    Point start, end;

protected:
    virtual Region Trace() const = 0;  ///< the two cells differ
};

class Line : public CustomShape {
public:
    Key Shortcut() const override { return Key('l'); }
    std::string_view Description() const override { return "Draws a line"; }

private:
    Region Trace() const override;
};

class FilledShape : public CustomShape {
public:
    bool filled = true;
};

class Rectangle : public FilledShape {
public:
    Key Shortcut() const override { return Key('g'); }
    std::string_view Description() const override { return "Draws a rectangle"; }

private:
    Region Trace() const override;
};

class Ellipse : public FilledShape {
public:
    Key Shortcut() const override { return Key('w'); }
    std::string_view Description() const override { return "Draws an ellipse"; }

private:
    Region Trace() const override;
};

}  // namespace Universal::TileMapping
