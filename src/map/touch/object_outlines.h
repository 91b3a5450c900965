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

/// The marks under objects and on cells that taps, drags and the merge preview draw.
class ObjectOutlines {
public:
    using Outlines = std::vector<Ref<DragOutline>>;
    static constinit Outlines mapObjectOutLine;       ///< under the chosen object and its kind
    static constinit Outlines syntheticStoneOutLine;  ///< under what a universal stone would merge
    static constinit Outlines mapGridOutLine;         ///< on cells that refuse a drop, or that a creature could work at
    static constinit std::vector<Ref<ClickToCollectTip>> DragMapObjectTip;  ///< what that work would be

    static ComponentPool<DragOutline>& DragOutlinePool();

    static void RecycleInstanceAllOutLine();  ///< nothing is marked as selected any more
    static void RecycleInstanceAllMapGridOutLine();
    static void RecycleAllsyntheticStoneOutLine();
    static void RecycleAllDragMapObjectTip();
    /// Takes back the outlines that an object would otherwise take along into its pool.
    static void RecycleOutLinesOf(const MapObject& mapObject);

    static void BuildSyntheticStoneOutLine(MapObject& mapObject);
    /// After a building was locked or unlocked.
    static void RefreshExitOutLine(const MapObject& mapObject);

    /// Draws the object and, if it can merge, all of its kind; `self` is true for the object itself.
    static void OutlineWithPartners(MapObject& mapObject, void (*draw)(MapObject& mapObject, bool self));
    /// One under each of its cells, or a ring if it floats; they follow the object. Without a colour they are green,
    /// and red on dead land.
    static void OutlineObject(MapObject& mapObject, std::optional<Color> color, bool isBold);
    static void OutlineCell(const MapGrid& cell, Color color, int orderLayer);
    /// For stones, buildings and opened chests; none where the row alone says whether it moves and merges.
    static std::optional<Color> ColorByState(const MapObject& mapObject);
};
