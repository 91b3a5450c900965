#pragma once

#include <vector>

#include "engine/base/math.h"

class MapObject;

/// The island's floating balls. Special offers sell an object for gems for a limited time; loot balls hold objects that
/// found no free cell. The server identifies a ball by its index among the balls of its kind.
class IslandBalls {
public:
    // --- special offers
    static constinit std::vector<MapObject*> specialBallList;
    static MapObject* AddOneSpecialBall(int offeredId, Vec3 position);  ///< the caller must report the new ball
    static void buildSpecialBallUseServerData();
    static int GetSpecailIndex(const MapObject& ball);  ///< index in `specialBallList`, or 999999
    static void OnMSSpecialBallClick(MapObject& ball);
    static void UnlockMSCallback(MapObject& ball);  ///< buys the object in the ball
    static void DelOneSpecialBall(MapObject& ball);
    /// Removes offers of objects that merge into islanders who have already moved in.
    static void DelMSSpecialBallForNpc();
    static void ClearMSSpecialBallData();
    static void MS_Unlock_Special_Offer(const MapObject& placed, const MapObject& ball);
    static void MS_Delete_Special_Offer(const MapObject& ball);
    static void MS_Move_Special_Offer(const MapObject& ball);

    // --- loot
    static void OpenLootBall(MapObject& ball);
    static void MS_Move_Floating_Server(int index, Vec3 position);
    static void MS_Update_Floating_Server(int index, const std::vector<MapObject*>& placed, bool releaseAll);
};
