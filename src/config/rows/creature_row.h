#pragma once

struct MapObjectData;

/// Eggs stand on the handbook's page of the creatures, too, but only creatures float free of the cells.
bool IsCreature(const MapObjectData& row);
