#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/basics/point.h"
#include "engine/base/event.h"
#include "map/tilemap/tile_renderer.h"

class Drawable;
class SortingOrderTag;

/// Keeps one scene object for each cell that has a tile. The board uses the `Override` events to take these objects
/// from pools.
class TileSceneObjectRenderer : public TileRenderer {
public:
    /// raised after each redraw of a cell; `object` is null if the cell is empty
    Event<void(int x, int y, SceneObject* object)> OnRenderTile;
    Event<SceneObject*(int x, int y, SceneObject& templateObject)> OverrideCreateInstance;
    Event<void(int x, int y, SceneObject& object)> OverrideDestoryInstance;
    Event<void(float x, float y, SortingOrderTag& tag, Drawable& part)> OverrideReOrder;

    void Resize(int width, int height) override;
    void UpdateTileAt(int x, int y) override;
    void CompleteReset() override;
    void FirstStep() override;

    /// Returns null if the cell is empty or outside the map.
    SceneObject* GetTileSceneObject(int x, int y) const;
    SceneObject* GetTileSceneObject(Point point) const { return GetTileSceneObject(point.x, point.y); }
    /// Changes only the scene object of a cell, not its tile. `object` may be null.
    void ChangeTileMap(int x, int y, SceneObject* object);

    /// Saves the original drawing order of the object's parts, which `ReOrder` needs.
    void CheckSoringOrderTag(SceneObject& object) const;
    void ReOrder(float x, float y, SceneObject& object);
    void SetSortingMethodOrder(SceneObject& object, std::string_view layerName) const;
    float GetSortingOrderValue(float x, float y) const;

    static std::string NameOfCellObject(Point cell, std::string_view kind);

private:
    Ref<SceneObject>* Slot(int x, int y);
    SceneObject* Draw(int x, int y);

    std::vector<Ref<SceneObject>> sceneObjectMap;
    bool hasDrawn = false;

    BOOST_DESCRIBE_CLASS(TileSceneObjectRenderer, (TileRenderer), (), (), ())
};
