#pragma once

class MapObject;

/// What windows do when the player gives an object of the board away.
class ObjectRemoval {
public:
    /// False, and the player is told why, for his last creature and for one that sleeps.
    static bool MayGo(const MapObject& mapObject);
    /// Tells the server and takes it off the board.
    static void Remove(MapObject& mapObject);
    /// Pays its price as far as the stores hold it; false when they don't hold all.
    static bool PayPrice(const MapObject& mapObject);
    static void SendRemoveMapObjectInfoToServer(const MapObject& mapObject);
};
