#pragma once

class MapObject;
enum class NonObjectType : int;
struct NonObjectData;

/// Currencies that board objects sometimes drop in addition to their usual yield.
class ExtraOutput {
public:
    /// Call for each action on a board object. Every currency that the current map and this action allow has a chance
    /// to drop.
    static void ExtraChanceOutputLogic(MapObject& object, NonObjectType actionType);
    /// May drop the currency of one row, if the row allows this action.
    static void ExtraChanceOutputLogic(MapObject& object, const NonObjectData& row, NonObjectType actionType);
    /// Drops the row's currency with the row's chance, in a random amount.
    static void ExtraChanceOutputLogic(MapObject& object, const NonObjectData& row);
};
