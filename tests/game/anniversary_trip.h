#pragma once

#include <vector>

#include "core/basics/point.h"
#include "game/kept.h"

class MapObject;

/// Visits the anniversary map and its outposts by simulated touches.
namespace AnniversaryTrip {

constexpr int kLight = 10701, kCoin = 10801, kWishingTree = 20702, kOutpost = 70042;
constexpr int kCurrency = 16;

/// Reads the announcement of the map and takes the gift that comes with it.
void TakeGiftOfGuide();
void GoThere();
void GoHome();
void OpenOutpost(const MapObject& outpost);
/// Presses the button that skips the outpost's rest. `SkipRest` also pays for it.
void AskToSkipRest(const MapObject& outpost);
void SkipRest(const MapObject& outpost);

/// Checks that the shown map, its balls, outposts and creatures and the player's money are as the server has them.
void ExpectMapAgrees();
/// On the home map: checks that each creature is in exactly one place, at home or stationed elsewhere, and that the
/// server agrees.
void ExpectCreaturesInOnePlace();

}  // namespace AnniversaryTrip
