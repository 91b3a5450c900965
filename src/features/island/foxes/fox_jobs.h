#pragma once

#include "features/island/foxes/island_foxes.h"

/// How long each kind of job takes, and what it costs. `MSModel::FoxOutPut`, which applies the results, is in the same
/// source. `MSWorkerAnimation` shows the fox at work.
namespace fox_jobs {

float Duration(const MapObject& target, FoxActionType action);  ///< seconds
/// Spends the stamina and reports the start. Factories and miracles produce their goods here, at the start; the job's
/// time is only a wait.
void Begin(MapObject& target, FoxActionType action, FoxType foxType);

}  // namespace fox_jobs
