#pragma once

#include <boost/describe/enum.hpp>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class TileMap;

enum class SortingMethod : int { None, SortingLayer, ZDepth };
BOOST_DESCRIBE_ENUM(SortingMethod, None, SortingLayer, ZDepth)

/// Base class for renderers of a `TileMap`. Redraws cells when the map changes.
class TileRenderer : public Component {
public:
    /// Finds or creates the parent of all drawn cells, and draws the whole map.
    virtual void SetUp();
    virtual void Resize(int width, int height) = 0;
    virtual void RefreshMap();
    virtual void SetParentOffset(Vec3 offset);
    virtual void UpdateTileAt(int x, int y) = 0;
    virtual void CompleteReset() {}
    void ClearChildren();

    void TurnedOn() override;
    void TurnedOff() override;
    void FirstStep() override;
    void Destroyed() override;
    static constexpr int kOrder = -19;
    static constexpr bool kOptionalRefs = true;

    Color color{1, 1, 1, 1};  ///< only used by `TileMeshRenderer`
    SortingMethod sortingMethod = SortingMethod::SortingLayer;
    int sortingLayer = 0;
    int orderInLayer = 0;
    int orderDelta = 10;  ///< difference in drawing order between neighbouring cells
    float zDepthDelta = 0.1f;
    bool autoPivot = true;  ///< aligns the pivot of each picture with the pivot of its cell
    Vec3 parentOffset;
    Ref<TileMap> tileMap;
    Ref<SceneObject> parent;  ///< parent of all drawn cells

protected:
    /// Returns the offset that `autoPivot` adds to the position of a cell's object.
    Vec3 PivotShift(const SceneObject& object) const;
    void FindParts();

private:
    BOOST_DESCRIBE_CLASS(TileRenderer, (Component),
                         (color, sortingMethod, sortingLayer, orderInLayer, orderDelta, zDepthDelta, autoPivot,
                          parentOffset, tileMap, parent),
                         (), ())
};
