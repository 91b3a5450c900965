#pragma once

#include "features/island/foxes/island_foxes.h"

/// What each kind of job takes and costs. `MSModel::FoxOutPut` stands in the same source. How the fox comes, works and
/// goes before the player's eyes is up to `MSWorkerAnimation`.
namespace fox_jobs {

float Duration(const MapObject& target, FoxActionType action);  ///< seconds
/// Spends the stamina and tells the server. A factory and a miracle also yield now; their job only lets the player
/// wait.
void Begin(MapObject& target, FoxActionType action, FoxType foxType);

}  // namespace fox_jobs
