#pragma once

struct MapObjectData;

/// Returns the skin that the player has chosen for a kind of creature. 0 is the default skin; other objects always have
/// 0.
int ChosenSkin(const MapObjectData& row);
