#pragma once

#include <vector>

#include "core/basics/point.h"
#include "game/kept.h"

class MapObject;

/// The way to the anniversary map and its outposts, by real touches.
namespace AnniversaryTrip {

constexpr int kLight = 10701, kCoin = 10801, kWishingTree = 20702, kOutpost = 70042;
constexpr int kCurrency = 16;

/// He reads that there is such a map, and takes the gift that comes with the news.
void TakeGiftOfGuide();
void GoThere();
void GoHome();
void OpenOutpost(const MapObject& outpost);
/// Pays for the rest that runs in it.
void AskToSkipRest(const MapObject& outpost);
void SkipRest(const MapObject& outpost);

/// The map that is shown, its balls, outposts and creatures, and the player's money are as the server has them.
void ExpectMapAgrees();
/// At home: every creature is either out and about or stationed, as the server has it, and none is there twice.
void ExpectCreaturesInOnePlace();

}  // namespace AnniversaryTrip
