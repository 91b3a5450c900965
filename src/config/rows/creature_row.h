#pragma once

struct MapObjectData;

/// Returns true for creatures, but not for their eggs.
bool IsCreature(const MapObjectData& row);
