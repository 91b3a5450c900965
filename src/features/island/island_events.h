#pragma once

#include "engine/base/event.h"

class MapObject;

/// Tells the guides what has happened on the island.
struct IslandEvents {
    /// Raised when an object has put its contents on the board, or as many of them as there was room for.
    static constinit inline Event<void(const MapObject& source)> putOut;
    /// Raised when an object's store has become empty, after the report to the server. The object may no longer exist.
    static constinit inline Event<void()> storeEmptied;
    /// Raised when a fox has finished a stage of a ruin, and has left what it found in the ruin's store.
    static constinit inline Event<void()> ruinSearched;
    static constinit inline Event<void()> materialsCollected;
    /// Raised when the player has received the first foxes by tapping one of the objects that bring them.
    static constinit inline Event<void(MapObject& tapped)> foxesHired;
    static constinit inline Event<void()> greetingRead;
};
