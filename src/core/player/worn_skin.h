#pragma once

#include "engine/base/event.h"

struct MapObjectData;

/// Returns the id of the skin that the player has chosen for this kind of creature. Returns 0 for the default skin, and
/// for objects that are not creatures.
int ChosenSkin(const MapObjectData& row);

/// Asks the creatures for the id of the skin that the player has chosen for this one.
extern constinit Event<int(int creature)> Event_ChosenSkin;
