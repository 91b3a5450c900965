#pragma once

#include <functional>

class MapObject;

/// What windows do when the player gives an object of the board away.
class ObjectRemoval {
public:
    /// False, and the player is told why, for his last creature and for one that sleeps.
    static bool MayGo(const MapObject& mapObject);
    /// Tells the server and takes it off the board, and all outlines with it.
    static void Remove(MapObject& mapObject);
    static void RemoveKeepingOutlines(MapObject& mapObject);
    /// The object shrinks to nothing, out of reach of fingers and merges; then `remove` runs, unless it has left the
    /// board meanwhile. Nothing happens to what is shrinking or merging already.
    static void ShrinkAway(MapObject& mapObject, std::function<void(MapObject&)> remove);
    /// What the stores still hold of its price.
    static int Proceeds(const MapObject& mapObject);
    /// Pays that, and shows it; false when it is not the whole price, which the player is told.
    static bool PayPrice(const MapObject& mapObject);
    static void SendRemoveMapObjectInfoToServer(const MapObject& mapObject);
};
