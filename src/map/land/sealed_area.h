#pragma once

#include <vector>

#include "config/row.h"
#include "core/basics/point.h"
#include "engine/scene/task.h"

class MapGrid;

/// What the sealed areas of all maps have in common. An area is a row's list of numbers: x, y, x, y, …
namespace sealed_area {

/// The area's cells that lie on the board; any other is logged.
std::vector<MapGrid*> CellsOf(const RowList<int>& area);
/// The area's first cell speaks for all.
bool IsLocked(const RowList<int>& area);
Point WidgetPlace(const RowList<int>& area, const RowList<int>& barPos);
/// The cell becomes dead or cured land; its cover is still there.
void Open(MapGrid& cell);
/// Takes the covers away, one after the other.
Task LiftSeals(RowList<int> area);

/// Runs until it is done or the map goes.
void RunAnimation(Task task);
void StopAnimations();

}  // namespace sealed_area
