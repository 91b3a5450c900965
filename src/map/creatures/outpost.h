#pragma once

#include <algorithm>
#include <array>
#include <functional>

struct MapObjectGameData;
struct PlunderLineUpData;

/// An outpost on the anniversary map. Creatures of the home map that are stationed here move to the anniversary map.
class Outpost {
public:
    using Seats = std::array<PlunderLineUpData*, 5>;

    /// Resets the outpost: no creatures, and only the first three slots unlocked.
    void InitializeOutpost() { *this = {}; }
    void ClearOutpost() { InitializeOutpost(); }
    void InitializeOutpost(const MapObjectGameData& data);
    bool ContainsMonster(int onlyId) const { return std::ranges::find(stationedList, onlyId) != stationedList.end(); }
    /// Asks the server to station these creatures. `callback` runs once: when the request has succeeded or failed, or
    /// immediately if nothing has changed or another request is still running.
    void UpdateLineUpData(const Seats& newLineUp, std::function<void()> callback);

    /// duration of a rest in seconds; 0 until a saved outpost has been loaded
    static constinit inline int OUTPOST_RESET_TIME = 0;

    std::array<int, 5> stationedList{};  ///< unique ids of the creatures; 0 for a free slot
    Seats lineUpList{};
    std::array<bool, 5> unlockList{true, true, true};
};
