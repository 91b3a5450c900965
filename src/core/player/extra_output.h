#pragma once

class MapObject;
enum class NonObjectType : int;
struct NonObjectData;

/// Currencies that board objects sometimes drop in addition to their usual yield.
class ExtraOutput {
public:
    /// For each currency that can drop on the current map: lets the object drop it by chance, if it can drop at this
    /// action.
    static void ExtraChanceOutputLogic(MapObject& object, NonObjectType actionType);
    /// Does the same for the currency of one row.
    static void ExtraChanceOutputLogic(MapObject& object, const NonObjectData& row, NonObjectType actionType);
    /// Drops the row's currency with the row's chance, in a random amount.
    static void ExtraChanceOutputLogic(MapObject& object, const NonObjectData& row);
};
