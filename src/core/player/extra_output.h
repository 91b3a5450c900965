#pragma once

#include "engine/base/event.h"

class MapObject;
enum class NonObjectType : int;
struct NonObjectData;

/// Currencies that board objects sometimes drop in addition to their usual yield.
class ExtraOutput {
public:
    /// Call for each action on a board object. May drop currencies, depending on the map and the action.
    static void ExtraChanceOutputLogic(MapObject& object, NonObjectType actionType) {
        Event_Action(object, actionType);
    }
    static constinit Event<void(MapObject&, NonObjectType)> Event_Action;

    /// Drops the row's currency by chance, if the row allows this action.
    static void ExtraChanceOutputLogic(MapObject& object, const NonObjectData& row, NonObjectType actionType);
    /// Drops a random amount of the row's currency, with a chance of `row.chance` out of 10000.
    static void ExtraChanceOutputLogic(MapObject& object, const NonObjectData& row);
};
