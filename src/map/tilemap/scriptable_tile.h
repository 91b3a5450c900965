#pragma once

#include <array>
#include <boost/describe/enum.hpp>
#include <memory>
#include <string>
#include <vector>

#include "core/basics/point.h"
#include "engine/assets/asset.h"
#include "engine/base/ref.h"

class Picture;
class SceneObject;
class Template;
class TileMap;

/// The object that a tile copies into its cells: either a given object, or a layout that is loaded on first use.
class TileTemplate {
public:
    TileTemplate() = default;
    TileTemplate(SceneObject* object);
    explicit TileTemplate(std::string layoutName) : layoutName(std::move(layoutName)) {}

    bool IsSet() const { return !layoutName.empty() || object; }
    SceneObject* Get() const;

private:
    std::string layoutName;
    mutable std::shared_ptr<Template> layout;
    mutable Ref<SceneObject> object;
};

/// The content of a cell in a tile map. Many cells share one tile, so it must not store data of a single cell.
class ScriptableTile : public Asset {
public:
    ScriptableTile();
    virtual bool IsValid() const = 0;
    /// Returns the template object to copy into a cell, or null to leave the cell empty.
    virtual SceneObject* GetTile(const TileMap* tileMap, Point position) const = 0;
    virtual std::shared_ptr<Picture> GetPreview() const = 0;
    virtual int GetTileIndex(const TileMap* tileMap, Point position) const = 0;
    virtual float TickRate() const { return 0; }
    virtual bool Tick() { return false; }
    bool CheckIfCanTick();
    int ID() const { return id; }

    double timeOffset = 0;  ///< earliest time of the next tick

protected:
    static std::shared_ptr<Picture> BlankPreview();

private:
    int id;
};

class SimpleTile : public ScriptableTile {
public:
    explicit SimpleTile(TileTemplate templateObject = {}) : templateObject(std::move(templateObject)) {}
    bool IsValid() const override { return templateObject.IsSet(); }
    SceneObject* GetTile(const TileMap*, Point) const override { return templateObject.Get(); }
    std::shared_ptr<Picture> GetPreview() const override { return BlankPreview(); }
    int GetTileIndex(const TileMap*, Point) const override { return 0; }

    TileTemplate templateObject;
};

/// Chooses one of several templates at random, by weight, each time `GetTile` is called.
class RandomTile : public ScriptableTile {
public:
    bool IsValid() const override { return !templates.empty(); }
    SceneObject* GetTile(const TileMap* tileMap, Point position) const override;
    std::shared_ptr<Picture> GetPreview() const override { return BlankPreview(); }
    std::shared_ptr<Picture> GetPreview(int /*index*/) const { return nullptr; }
    int GetTileIndex(const TileMap* tileMap, Point position) const override;

    std::vector<TileTemplate> templates;
    std::vector<int> weights;
};

/// Chooses a template by the pattern of the neighbours. The bits of a pattern are in the order of `Point::neighbour`.
class AutoTile : public ScriptableTile {
public:
    enum class AutoTileMode : int { Everything, SameTile, NotSameTile };
    enum class NeighbourMode : int { Four, Eight };
    BOOST_DESCRIBE_NESTED_ENUM(AutoTileMode, Everything, SameTile, NotSameTile)
    BOOST_DESCRIBE_NESTED_ENUM(NeighbourMode, Four, Eight)

    bool IsValid() const override;
    bool IsElementValid(int index) const;
    SceneObject* GetTile(const TileMap* tileMap, Point position) const override;
    std::shared_ptr<Picture> GetPreview() const override;
    std::shared_ptr<Picture> GetPreview(int index) const;
    int GetTileIndex(const TileMap* tileMap, Point position) const override;
    /// Returns the pattern with the bits of all irrelevant corners set, or -1 if this changes nothing. A corner is
    /// relevant only if both sides next to it are set.
    static int GetMapIndex(int pattern);

    std::array<TileTemplate, 256> bitmaskTemplates;
    std::array<std::shared_ptr<RandomTile>, 256> bitmaskRandomTiles;
    /// for each pattern: true to use its random tile, false to use its template
    std::array<bool, 256> tileOrTemplate{};
    AutoTileMode mode = AutoTileMode::Everything;  ///< which neighbours set their bits in the pattern
    NeighbourMode neighbourMode = NeighbourMode::Four;
    /// If false, `mode` is ignored for a cell without empty neighbours: all neighbours set their bits.
    bool isEdge = false;
};
