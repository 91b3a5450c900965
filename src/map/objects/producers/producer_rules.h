#pragma once

#include "config/row.h"
#include "core/basics/point.h"

class MapObject;
struct MapObjectData;
struct OutputData;

// Small rules that all kinds of producers share. If a row lacks a range or a loot rule, they return 0 or null.

/// Returns a random number from the range [first, second].
int DrawInclusive(const RowList<int>& range);
/// Returns a random number from the range [first, second).
int DrawExclusive(const RowList<int>& range);
RowPtr<MapObjectData> DrawLoot(const std::shared_ptr<OutputData>& rule);
/// Returns a row's count, or `INFINITE_VALUE` for -1.
int CountOrInfinite(int count);
/// Returns true if there is a free cell or a trophy ball for the yield of a harvest. Otherwise tells the player that
/// there is no room.
bool CheckRoomForYield();
/// Returns the object's anchor cell, or the cell that it floats over.
Point CellOf(const MapObject& object);
