#pragma once

#include <span>
#include <vector>

#include "core/basics/point.h"
#include "engine/base/ordered_map.h"

class MapObject;

/// Lets the festival's cat butler merge any five idle objects of the same kind, even if they are far apart.
class BoardAutoMerge {
public:
    /// All objects that can merge, by object type, then by id, in the order in which they were placed.
    static OrderedMap<int, OrderedMap<int, std::vector<MapObject*>>>& willAutoMergeDic();
    static void AddAutoMergeEntity(MapObject& mapobject);
    static void RemoveAutoMergeEntity(MapObject& mapobject);
    static void ClearAutoData();

    static void CheckAutoMerge();  ///< merges idle objects of the same kind, five at a time
    static void OneAutoMerge(std::span<MapObject* const> mergeList);
    static void AutoGenerateObject(MapObject& mapobject, std::span<MapObject* const> list, Point targetPos);
};
