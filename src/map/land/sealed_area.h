#pragma once

#include <vector>

#include "config/row.h"
#include "core/basics/point.h"
#include "engine/scene/task.h"

class MapGrid;
class MapObject;

/// Functions for the sealed areas of all maps. An area is a list of numbers from a table row: x, y, x, y, …
namespace sealed_area {

/// Returns the area's cells that lie on the board, and logs the others.
std::vector<MapGrid*> CellsOf(const RowList<int>& area);
/// Returns true if the area is still sealed. Checks only the first cell, because an area always opens as a whole.
bool IsLocked(const RowList<int>& area);
Point WidgetPlace(const RowList<int>& area, const RowList<int>& barPos);
/// Turns a sealed cell into dead or cured land. The seal stays visible until `LiftSeals` removes it.
void Open(MapGrid& cell);
/// Returns true if the object stands on opened land, but a seal still covers a part of it.
bool IsStillCovered(const MapObject& object);
/// Removes the seal of an opened cell. Shows the object below, unless another seal still covers a part of it.
void Uncover(MapGrid& cell);
/// Fades out the area's seals, one after the other.
Task LiftSeals(RowList<int> area);

/// Runs an animation until it ends or the map is cleared.
void RunAnimation(Task task);
void StopAnimations();

}  // namespace sealed_area
