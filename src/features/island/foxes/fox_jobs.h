#pragma once

#include "features/island/foxes/island_foxes.h"

/// Calculates how long a fox's job takes, and starts the job. `IslandFoxes::FoxOutPut` applies the result.
namespace fox_jobs {

float Duration(const MapObject& target, FoxActionType action);  ///< seconds
/// Spends the job's stamina, if any, and reports the start. If the fox collects at a factory or miracle, the goods are
/// already added to its store here, not at the end of the job.
void Begin(MapObject& target, FoxActionType action, FoxType foxType);

}  // namespace fox_jobs
