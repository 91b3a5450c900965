#pragma once

#include <boost/describe/enum.hpp>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class TileMap;

enum class SortingMethod : int { None, SortingLayer, ZDepth };
BOOST_DESCRIBE_ENUM(SortingMethod, None, SortingLayer, ZDepth)

/// Draws the cells of a tile map, which it follows while it is on.
class TileRenderer : public Component {
public:
    /// Finds or makes the object below which the cells are drawn, and draws them all.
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

    Color color{1, 1, 1, 1};  ///< of a mesh
    SortingMethod sortingMethod = SortingMethod::SortingLayer;
    int sortingLayer = 0;
    int orderInLayer = 0;
    int orderDelta = 10;  ///< for each step of x + y
    float zDepthDelta = 0.1f;
    bool autoPivot = true;  ///< a picture's pivot is moved onto that of the cell
    Vec3 parentOffset;
    Ref<TileMap> tileMap;
    Ref<SceneObject> parent;  ///< of all that is drawn

protected:
    /// What `autoPivot` adds to the place of a cell's object.
    Vec3 PivotShift(const SceneObject& object) const;
    void FindParts();

private:
    BOOST_DESCRIBE_CLASS(TileRenderer, (Component),
                         (color, sortingMethod, sortingLayer, orderInLayer, orderDelta, zDepthDelta, autoPivot,
                          parentOffset, tileMap, parent),
                         (), ())
};
