#pragma once

#include "config/row.h"
#include "core/basics/point.h"

class MapObject;
struct MapObjectData;
struct OutputData;

// Small rules that all kinds of producer share. Rows may lack a range or a loot rule, which then give nothing.

/// From the first number of a row's range to the second, both possible.
int DrawInclusive(const RowList<int>& range);
/// From the first number of a row's range up to the second, which is never drawn.
int DrawExclusive(const RowList<int>& range);
RowPtr<MapObjectData> DrawLoot(const std::shared_ptr<OutputData>& rule);
/// A row's count, in which -1 means without end.
int CountOrInfinite(int count);
/// What a creature harvests goes to a free cell or into a ball. Without either the player is told.
bool CheckRoomForYield();
/// The object's anchor cell, or the cell that it floats over.
Point CellOf(const MapObject& object);
