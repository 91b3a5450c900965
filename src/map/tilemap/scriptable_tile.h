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

/// The object that a tile shows copies of: a given one, or a layout that is loaded when it is first needed.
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

/// What a cell of a tile map holds. Tiles are assets (content/tiles) and keep nothing about single cells.
class ScriptableTile : public Asset {
public:
    ScriptableTile();
    virtual bool IsValid() const = 0;
    /// What to show in a cell; null leaves it empty.
    virtual SceneObject* GetTile(const TileMap* tileMap, Point position) const = 0;
    virtual std::shared_ptr<Picture> GetPreview() const = 0;
    virtual int GetTileIndex(const TileMap* tileMap, Point position) const = 0;
    virtual float TickRate() const { return 0; }
    virtual bool Tick() { return false; }
    bool CheckIfCanTick();
    int ID() const { return id; }

    double timeOffset = 0;  ///< when it may tick next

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

/// One of several templates, drawn by weight whenever it is asked.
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

/// A template for each pattern of neighbours; their bits are in the order of `Point::neighbour`.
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
    /// The pattern with every corner set that lacks one of its two sides; -1 when that changes nothing.
    static int GetMapIndex(int pattern);

    std::array<TileTemplate, 256> bitmaskTemplates;
    std::array<std::shared_ptr<RandomTile>, 256> bitmaskRandomTiles;
    std::array<bool, 256> tileOrTemplate{};        ///< true: the random tile
    AutoTileMode mode = AutoTileMode::Everything;  ///< which neighbours count
    NeighbourMode neighbourMode = NeighbourMode::Four;
    bool isEdge = false;  ///< inner cells look at their neighbours too
};
