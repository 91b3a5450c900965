#pragma once

#include <functional>
#include <vector>

#include "core/basics/point.h"

class MapObject;
class PlayerData;
enum class TaskType : int;

/// What a player sees of his home map. Nothing here changes the game.
namespace garden {

using Objects = std::vector<MapObject*>;

constexpr int kCrystals = 101, kHouses = 301;  // kinds of object

const PlayerData& Player();
int CuredCells();
int DeadCells();  ///< those under a seal don't count
int FreeCells();
int SealedAreas();  ///< that can be opened without money
Objects Creatures();
int TeamPower();  ///< of his five strongest creatures, who would fight

/// Objects on cured land that are at rest, and all that float.
Objects Usable(const std::function<bool(const MapObject&)>& test);
int CountOfKind(int kind);
/// An open task of this type counts the object.
bool IsAskedFor(TaskType type, const MapObject& object);
/// An open task asks for a higher step of its chain.
bool IsSavedForTask(const MapObject& object);

}  // namespace garden
