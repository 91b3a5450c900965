#pragma once

class MapObject;

/// The creatures of a raid.
class PlunderMgr {
public:
    static MapObject* FindOneMonster(const MapObject& target);  ///< a raider that is free to harvest it, or null
};
