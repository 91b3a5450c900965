#pragma once

#include "engine/base/event.h"

class MapObject;

/// What has happened on the island. The guides listen to it.
struct IslandEvents {
    /// Raised when an object has given what it held, or as much of it as there was room for.
    static constinit inline Event<void(const MapObject& source)> putOut;
    /// Raised when the store of an object is empty and the server knows it. The object may no longer exist.
    static constinit inline Event<void()> storeEmptied;
    /// Raised when a fox has finished a stage of a ruin. Its finds are in the ruin's store.
    static constinit inline Event<void()> ruinSearched;
    static constinit inline Event<void()> materialsCollected;
    /// Raised when the player has taken in the first foxes, by a tap on one of the objects that bring them.
    static constinit inline Event<void(MapObject& tapped)> foxesHired;
    static constinit inline Event<void()> greetingRead;
};
