#pragma once

#include <functional>

class Image;
class MapObject;
struct MapObjectData;

/// Removes objects that the player sells or destroys in a window.
class ObjectRemoval {
public:
    /// Returns false, and tells the player why, if the object is the player's last creature, or a creature that sleeps
    /// in a house or is just entering or leaving it.
    static bool MayGo(const MapObject& mapObject);
    /// Reports the removal to the server, and takes the object off the board. Also clears the outlines of the selected
    /// object and of its merge partners.
    static void Remove(MapObject& mapObject);
    static void RemoveKeepingOutlines(MapObject& mapObject);
    /// Shrinks the object, then calls `remove` if the object is still on the board. Until then, the object cannot be
    /// touched or merged. Does nothing if the object is already shrinking or merging.
    static void ShrinkAway(MapObject& mapObject, std::function<void(MapObject&)> remove);
    /// Returns the object's price, or less if the player would otherwise exceed the coin limit.
    static int Proceeds(const MapObject& mapObject);
    static int Proceeds(const MapObjectData& kind);
    /// Pays the player the `Proceeds` of the object. Returns false, and tells the player, if this is less than the
    /// price.
    static bool PayPrice(const MapObject& mapObject);
    /// Shows the object in `icon`. If the object is a bubble, shows its content in `content`; otherwise hides
    /// `content`.
    static void ShowObject(const MapObject& mapObject, Image& icon, Image& content);
    static void SendRemoveMapObjectInfoToServer(const MapObject& mapObject);
};
