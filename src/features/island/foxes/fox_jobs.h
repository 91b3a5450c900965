#pragma once

#include "features/island/foxes/island_foxes.h"

/// Calculates how long a fox's job takes, and starts the job. `IslandFoxes::FoxOutPut` applies the result.
namespace fox_jobs {

float Duration(const MapObject& target, FoxActionType action);  ///< seconds
/// Spends the job's stamina, if any, and reports the start. Factories and miracles already fill their stores here, not
/// at the end of the job.
void Begin(MapObject& target, FoxActionType action, FoxType foxType);

}  // namespace fox_jobs
