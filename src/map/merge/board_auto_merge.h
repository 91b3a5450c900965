#pragma once

#include <span>
#include <vector>

#include "core/basics/point.h"
#include "engine/base/ordered_map.h"

class MapObject;

/// The cat butler's work: merges any five idle equals, wherever they stand.
class BoardAutoMerge {
public:
    /// Everything that can merge, by object type, then by id, in the order of placing.
    static OrderedMap<int, OrderedMap<int, std::vector<MapObject*>>>& willAutoMergeDic();
    static void AddAutoMergeEntity(MapObject& mapobject);
    static void RemoveAutoMergeEntity(MapObject& mapobject);
    static void ClearAutoData();

    static void CheckAutoMerge();  ///< one pass
    static void OneAutoMerge(std::span<MapObject* const> mergeList);
    static void AutoGenerateObject(MapObject& mapobject, std::span<MapObject* const> list, Point targetPos);
};
