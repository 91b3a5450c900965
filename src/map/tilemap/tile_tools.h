#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/basics/point.h"
#include "engine/input/keys.h"
#include "map/tilemap/tile_history.h"

class TileMap;

/// The tools of a tile-map editor. Not used at present. They have a namespace of their own because the engine also has
/// a class named `Rectangle`.
namespace Universal::TileMapping {

/// Paints tiles; each stroke is one step in the map's history. The editor first calls `GetRegion` for the cell under
/// the pointer, then `OnClickDown`, `OnClick` while the button is held, and `OnClickUp`. Most tools paint the region
/// that was last returned. A null tile erases; a null map does nothing.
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

/// Changes nothing itself; the editor reads the tile under the pointer.
class TilePicker : public ScriptableTool {
public:
    Key Shortcut() const override { return Key('t'); }
    std::string_view Description() const override { return "Sets the primary tile to whatever you click"; }
    void OnClick(Point, const TilePtr&, TileMap*) override {}
    void OnClickDown(Point, const TilePtr&, TileMap*) override {}
    void OnClickUp(Point, const TilePtr&, TileMap*) override {}
};

/// A shape that is stretched between two cells and painted when the button is released.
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
