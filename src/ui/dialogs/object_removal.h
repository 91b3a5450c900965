#pragma once

#include <functional>

class MapObject;

/// Removes objects that the player sells or destroys in a window.
class ObjectRemoval {
public:
    /// Returns false, and tells the player why, if the object is the player's last creature or a sleeping creature.
    static bool MayGo(const MapObject& mapObject);
    /// Reports the removal to the server, and takes the object and all outlines off the board.
    static void Remove(MapObject& mapObject);
    static void RemoveKeepingOutlines(MapObject& mapObject);
    /// Shrinks the object to nothing; meanwhile it cannot be touched or merged. Then calls `remove`, unless the object
    /// has left the board by then. Does nothing if the object is already shrinking or merging.
    static void ShrinkAway(MapObject& mapObject, std::function<void(MapObject&)> remove);
    /// Returns the part of the object's price for which the player's storage buildings still have room.
    static int Proceeds(const MapObject& mapObject);
    /// Pays the proceeds and shows them. Returns false, and tells the player, if they are less than the whole price.
    static bool PayPrice(const MapObject& mapObject);
    static void SendRemoveMapObjectInfoToServer(const MapObject& mapObject);
};
