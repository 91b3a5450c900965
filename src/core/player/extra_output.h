#pragma once

class MapObject;
enum class NonObjectType : int;
struct NonObjectData;

/// Currencies that board objects sometimes drop in addition to their usual yield.
class ExtraOutput {
public:
    /// Tries every row of the table that fits the map and the action.
    static void ExtraChanceOutputLogic(MapObject& object, NonObjectType actionType);
    /// Tries one row, if the row allows this action.
    static void ExtraChanceOutputLogic(MapObject& object, const NonObjectData& row, NonObjectType actionType);
    /// Draws whether the row gives something, and how much.
    static void ExtraChanceOutputLogic(MapObject& object, const NonObjectData& row);
};
