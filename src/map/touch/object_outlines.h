#pragma once

#include <optional>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/ref.h"

class ClickToCollectTip;
class DragOutline;
class MapGrid;
class MapObject;
template <class T>
class ComponentPool;

/// The outlines under objects and on cells. Taps, drags and the merge preview draw them.
class ObjectOutlines {
public:
    using Outlines = std::vector<Ref<DragOutline>>;
    static constinit Outlines mapObjectOutLine;       ///< under the selected object and all of its kind
    static constinit Outlines syntheticStoneOutLine;  ///< under objects that a universal stone would merge
    /// on cells where nothing can be dropped, or on which a creature could work
    static constinit Outlines mapGridOutLine;
    /// text that says what the creature would do
    static constinit std::vector<Ref<ClickToCollectTip>> DragMapObjectTip;

    static ComponentPool<DragOutline>& DragOutlinePool();

    static void RecycleInstanceAllOutLine();  ///< call this when nothing is selected any more
    static void RecycleInstanceAllMapGridOutLine();
    static void RecycleAllsyntheticStoneOutLine();
    static void RecycleAllDragMapObjectTip();
    /// Removes the outlines of an object. Call this before the object returns to its pool.
    static void RecycleOutLinesOf(const MapObject& mapObject);

    static void BuildSyntheticStoneOutLine(MapObject& mapObject);
    /// Updates the colour of a building's outlines. Call this after the building was locked or unlocked.
    static void RefreshExitOutLine(const MapObject& mapObject);

    /// Calls `draw` for the object and, if it can merge, for all others of its kind. `self` is true for the object
    /// itself.
    static void OutlineWithPartners(MapObject& mapObject, void (*draw)(MapObject& mapObject, bool self));
    /// Draws an outline under each of the object's cells, or a ring if it floats. The outlines follow the object. If no
    /// colour is given, they are green, or red on dead land.
    static void OutlineObject(MapObject& mapObject, std::optional<Color> color, bool isBold);
    static void OutlineCell(const MapGrid& cell, Color color, int orderLayer);
    /// Returns the colour for universal stones, buildings and opened chests, or nullopt if the colour depends only on
    /// the object's row.
    static std::optional<Color> ColorByState(const MapObject& mapObject);
};
