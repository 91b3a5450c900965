#pragma once

#include <algorithm>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/math.h"

class MapObject;
class SceneObject;

// Helpers for the sources of this folder.

/// Moves the walker towards the goal for one frame, but not past it, and turns it to face the goal.
void StepTowards(MapObject& walker, Vec3 goal, float speed);
/// Returns a random point whose distance from `center` is between `distance` and `distance` + 1.
Vec3 SomewhereAround(Vec3 center, float distance);
/// Puts a widget from a pool at a position on the board.
void PlaceWidget(SceneObject& widget, SceneObject* parent, Vec3 position);
/// Logs an inconsistent state in the same way as an exception, but throws nothing.
void LogInconsistency(const std::string& what);
/// Opens the window in which the player can pay gems to skip a waiting time.
void OfferToSkipTime(MapObject& building);

/// True if there is something to harvest, and a cell would stay free after all current harvests and one more.
bool HasRoomAtHome();
bool HasRoomAway();  ///< the same for other maps, where some more cells must stay free

/// True if an evolution may use up the creature: it is not stationed on the anniversary map, and not being merged.
bool IsAtHand(const MapObject& creature);
bool IsFreeToMerge(const MapObject& creature);
/// True if the creature belongs to the player's team for raids, for the defence or against the alliance's bosses.
bool IsInTeam(const MapObject& creature);
bool IsSpare(const MapObject& creature);  ///< true if the creature is in no team, and the player has not named it
/// Sorts the creatures so that spare ones are used up first, then members of a team, and those with a name last.
void PutSpareFirst(auto&& creatures) {
    std::ranges::stable_sort(creatures, {}, [](const auto& creature) {
        return std::pair(!creature->MonsterName().empty(), IsInTeam(*creature));
    });
}
/// Wakes sleeping creatures and stops the others. Call this before a merge or an evolution uses them up.
void CallAway(const std::vector<MapObject*>& creatures);

inline bool IsListed(const std::vector<MapObject*>& list, const MapObject& item) {
    return std::ranges::find(list, &item) != list.end();
}
/// Removes the item from the list. Returns false if it was not there.
inline bool Unlist(std::vector<MapObject*>& list, const MapObject& item) {
    const auto found = std::ranges::find(list, &item);
    if (found == list.end()) return false;
    list.erase(found);
    return true;
}

/// Calls `sendAway` for each object in the list, and empties the list. `sendAway` may already remove the object from
/// the list.
template <class Action>
void SendAllAway(std::vector<MapObject*>& list, Action sendAway) {
    while (!list.empty()) {
        MapObject& first = *list.front();
        sendAway(first);
        if (!list.empty() && list.front() == &first) list.erase(list.begin());  // unless the object has removed itself
    }
}
void SendAllToIdle(std::vector<MapObject*>& list);
