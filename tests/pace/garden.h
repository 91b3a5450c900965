#pragma once

#include <functional>
#include <vector>

#include "core/basics/point.h"

class MapObject;
class PlayerData;
enum class TaskType : int;

/// What a player sees of the home map. Nothing here changes the game.
namespace garden {

using Objects = std::vector<MapObject*>;

constexpr int kCrystals = 101, kHouses = 301;  // kinds of object

const PlayerData& Player();
int CuredCells();
int DeadCells();  ///< without sealed cells
int FreeCells();
int SealedAreas();  ///< number of locked areas, except those that only real money opens
Objects Creatures();
int TeamPower();  ///< total power of the five strongest creatures

/// Returns the objects that pass the test and are either floating or at rest on cured land.
Objects Usable(const std::function<bool(const MapObject&)>& test);
int CountOfKind(int kind);
/// True if an open task of this type asks for such an object.
bool IsAskedFor(TaskType type, const MapObject& object);
/// True if the object should be kept, because an open task counts it or asks for a higher level of it.
bool IsSavedForTask(const MapObject& object);

}  // namespace garden
