#pragma once

#include <vector>

#include "core/basics/point.h"
#include "game/kept.h"

class MapObject;

/// Visits the anniversary map and its outposts by simulated touches.
namespace AnniversaryTrip {

constexpr int kLight = 10701, kCoin = 10801, kWishingTree = 20702, kOutpost = 70042;
constexpr int kCurrency = 16;

/// Confirms the window that announces the anniversary map, then the window with the gift.
void TakeGiftOfGuide();
void GoThere();
void GoHome();
void OpenOutpost(const MapObject& outpost);
/// Presses the button that offers to end the outpost's rest for diamonds. `SkipRest` also pays.
void AskToSkipRest(const MapObject& outpost);
void SkipRest(const MapObject& outpost);

/// Call on the anniversary map. Checks that client and server agree on the map, the player's currencies and level.
void ExpectMapAgrees();
/// Call on the home map. Checks that client and server agree on which creatures are at home and which are on the
/// anniversary map.
void ExpectCreaturesInOnePlace();

}  // namespace AnniversaryTrip
