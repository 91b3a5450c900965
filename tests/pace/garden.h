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
int SealedAreas();  ///< only those that can be opened without money
Objects Creatures();
int TeamPower();  ///< of the five strongest creatures, which would fight

/// Returns objects on cured land that are at rest, and all floating objects.
Objects Usable(const std::function<bool(const MapObject&)>& test);
int CountOfKind(int kind);
/// True if an open task of this type counts the object.
bool IsAskedFor(TaskType type, const MapObject& object);
/// True if an open task requires a later object of the same merge chain.
bool IsSavedForTask(const MapObject& object);

}  // namespace garden
