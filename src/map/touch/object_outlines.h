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
    /// under the selected or dragged object and, if it can merge, under others of its kind
    static constinit Outlines mapObjectOutLine;
    static constinit Outlines syntheticStoneOutLine;  ///< under objects that a universal stone would merge
    /// on blocked cells under the dragged object, or under the object that a dragged creature would work on
    static constinit Outlines mapGridOutLine;
    /// texts that say what the dragged creature would do
    static constinit std::vector<Ref<ClickToCollectTip>> DragMapObjectTip;

    static ComponentPool<DragOutline>& DragOutlinePool();

    static void RecycleInstanceAllOutLine();  ///< clears only `mapObjectOutLine`
    static void RecycleInstanceAllMapGridOutLine();
    static void RecycleAllsyntheticStoneOutLine();
    static void RecycleAllDragMapObjectTip();
    /// Removes the outlines of an object. Call this before the object returns to its pool.
    static void RecycleOutLinesOf(const MapObject& mapObject);

    static void BuildSyntheticStoneOutLine(MapObject& mapObject);
    /// Updates the outline colour of a building. Call this after locking or unlocking the building.
    static void RefreshExitOutLine(const MapObject& mapObject);

    /// Calls `draw` for the object and, if it can merge, for all others of its kind. On the island, skips those that
    /// are locked or on dead land. `self` is true for the object itself.
    static void OutlineWithPartners(MapObject& mapObject, void (*draw)(MapObject& mapObject, bool self));
    /// Draws an outline under each cell of the object, or a ring if the object floats. The default colour is green, or
    /// red on dead land.
    static void OutlineObject(MapObject& mapObject, std::optional<Color> color, bool isBold);
    static void OutlineCell(const MapGrid& cell, Color color, int orderLayer);
    /// Returns the special outline colour of universal stones, buildings, and opened chests or bubbles; nullopt for all
    /// other objects.
    static std::optional<Color> ColorByState(const MapObject& mapObject);
};
