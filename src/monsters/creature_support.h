#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/base/math.h"

class MapObject;
class SceneObject;

// What the sources of this room share.

/// One frame of walking in the plane, facing the goal and never past it.
void StepTowards(MapObject& walker, Vec3 goal, float speed);
/// A point between `distance` and `distance` + 1 away, in any direction.
Vec3 SomewhereAround(Vec3 center, float distance);
/// Puts a widget from a pool at a place of the board.
void PlaceWidget(SceneObject& widget, SceneObject* parent, Vec3 position);
/// Logs, as an exception, books that contradict each other; the work goes on.
void LogInconsistency(const std::string& what);
/// Opens the window that offers to end a wait for gems.
void OfferToSkipTime(MapObject& building);

/// The creature stands at home and is not being merged, so a window may use it up.
bool IsAtHand(const MapObject& creature);
bool IsFreeToMerge(const MapObject& creature);
/// Moves the creatures that the player has named to the end, so that those without a name are used up first.
void PutNamedLast(auto&& creatures) {
    std::ranges::stable_partition(creatures, [](const auto& creature) { return creature->MonsterName().empty(); });
}
/// Before a window uses them up: sleepers leave their houses, the others stop what they do.
void CallAway(const std::vector<MapObject*>& creatures);

inline bool IsListed(const std::vector<MapObject*>& list, const MapObject& item) {
    return std::ranges::find(list, &item) != list.end();
}
/// False when it was not there.
inline bool Unlist(std::vector<MapObject*>& list, const MapObject& item) {
    const auto found = std::ranges::find(list, &item);
    if (found == list.end()) return false;
    list.erase(found);
    return true;
}

/// Sends away everybody in a list from which each takes itself as it leaves its state.
template <class Action>
void SendAllAway(std::vector<MapObject*>& list, Action sendAway) {
    while (!list.empty()) {
        MapObject& first = *list.front();
        sendAway(first);
        if (!list.empty() && list.front() == &first) list.erase(list.begin());  // it was listed without that state
    }
}
void SendAllToIdle(std::vector<MapObject*>& list);
