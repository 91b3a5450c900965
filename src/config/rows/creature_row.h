#pragma once

struct MapObjectData;

/// Returns true for creatures, but not for their eggs, which are on the same page of the handbook.
bool IsCreature(const MapObjectData& row);
