#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/basics/point.h"
#include "engine/input/keys.h"
#include "map/tilemap/tile_history.h"

class TileMap;

/// Tools for a tile-map editor, not used at present. The namespace avoids a conflict with the engine's class
/// `Rectangle`.
namespace Universal::TileMapping {

/// Base class of the tools. Call `GetRegion` before each call of an `OnClick` function, because most tools paint the
/// latest region. A null tile erases, except with `Fill`.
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

    int radius = 1;  ///< 1 covers a single cell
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

/// Does nothing itself; the editor reads the tile under the pointer.
class TilePicker : public ScriptableTool {
public:
    Key Shortcut() const override { return Key('t'); }
    std::string_view Description() const override { return "Sets the primary tile to whatever you click"; }
    void OnClick(Point, const TilePtr&, TileMap*) override {}
    void OnClickDown(Point, const TilePtr&, TileMap*) override {}
    void OnClickUp(Point, const TilePtr&, TileMap*) override {}
};

/// Paints a shape between two cells when the mouse button is released.
class CustomShape : public ScriptableTool {
public:
    void OnClick(Point point, const TilePtr& tile, TileMap* map) override;
    void OnClickDown(Point point, const TilePtr& tile, TileMap* map) override;
    void OnClickUp(Point point, const TilePtr& tile, TileMap* map) override;
    const Region& GetRegion(Point point, const TilePtr& tile, TileMap* map) override;

    Point start, end;

protected:
    virtual Region Trace() const = 0;  ///< called only if `start` and `end` differ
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
