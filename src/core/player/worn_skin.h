#pragma once

struct MapObjectData;

/// The skin that the player has chosen for a kind of creature; 0 for the usual one and for whatever is no creature.
int ChosenSkin(const MapObjectData& row);
