#pragma once

#include <vector>

#include "engine/base/math.h"

class MapObject;

/// The island's floating balls: those that offer an object for gems for a while, and those that hold what found no
/// room. The server knows a ball by its place in the list of its kind.
class IslandBalls {
public:
    static constexpr int kLootBall = 97901, kOfferBall = 97902;

    // --- special offers
    static constinit std::vector<MapObject*> specialBallList;
    static MapObject* AddOneSpecialBall(int offeredId, Vec3 position);  ///< the caller tells the server
    static void buildSpecialBallUseServerData();
    static int GetSpecailIndex(const MapObject& ball);  ///< 999999 for one that is not listed
    static void OnMSSpecialBallClick(MapObject& ball);
    static void UnlockMSCallback(MapObject& ball);  ///< the player buys what it holds
    static void DelOneSpecialBall(MapObject& ball);
    static void DelMSSpecialBallForNpc();  ///< those that offer a chip which nobody needs any more
    static void ClearMSSpecialBallData();
    static void MS_Unlock_Special_Offer(const MapObject& placed, const MapObject& ball);
    static void MS_Delete_Special_Offer(const MapObject& ball);
    static void MS_Move_Special_Offer(const MapObject& ball);

    // --- loot
    static void OpenLootBall(MapObject& ball);
    static void MS_Move_Floating_Server(int index, Vec3 position);
    static void MS_Update_Floating_Server(int index, const std::vector<MapObject*>& placed, bool releaseAll);
};
