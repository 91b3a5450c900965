#pragma once

class MapObject;

/// What the island's objects do when something happens to them.
class IslandPieces {
public:
    static void Pause(MapObject& object);
    static void Resume(MapObject& object);
    static void PutAway(MapObject& object);
};
