#pragma once

class MapObject;
enum class FightingCamp : int;

/// The creatures of a raid.
class PlunderMgr {
public:
    static MapObject* FindOneMonster(const MapObject& target);  ///< a raider that is free to harvest it, or null
    static FightingCamp GetMonsterFightingCamp(const MapObject& creature);
    static void StopEnterFightingAnimation();  ///< takes the dark mask of the fight away
    static void StopFinghtAnimation();         ///< ends the intro of the fight, too
};
