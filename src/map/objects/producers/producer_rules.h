#pragma once

#include "config/row.h"
#include "core/basics/point.h"

class MapObject;
struct MapObjectData;
struct OutputData;

// Functions for all kinds of producers. The `Draw...` functions return 0 or null if the range or rule is missing.

/// Returns a random number from `range[0]` to `range[1]`, both included.
int DrawInclusive(const RowList<int>& range);
/// Returns a random number from `range[0]` to `range[1]`, the latter excluded.
int DrawExclusive(const RowList<int>& range);
RowPtr<MapObjectData> DrawLoot(const std::shared_ptr<OutputData>& rule);
/// Returns `count`, or `INFINITE_VALUE` if `count` is -1.
int CountOrInfinite(int count);
/// Returns true if there is room for the yield of a harvest. Otherwise tells the player that the board is full.
bool CheckRoomForYield();
/// Shows a text above the object, which says that there is nothing to harvest yet.
void SayNothingToHarvest(const MapObject& object);
/// Returns the object's anchor cell, or the cell that it floats over.
Point CellOf(const MapObject& object);
