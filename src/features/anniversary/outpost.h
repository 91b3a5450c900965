#pragma once

#include <algorithm>
#include <array>
#include <functional>

#include "engine/scene/component.h"

class MapObject;
struct MapObjectGameData;
struct PlunderLineUpData;

/// The seats of an outpost. Creatures of the home map that are stationed here move to the anniversary map.
class Outpost : public Component {
public:
    static constexpr int STATION_SEAT_COUNT = 5, STATION_INIT_UNLOCK_COUNT = 3;
    using Seats = std::array<PlunderLineUpData*, STATION_SEAT_COUNT>;

    /// Returns the component of this building. Adds it first if the building is new.
    static Outpost& Of(const MapObject& building);
    static int OUTPOST_RESET_TIME();  ///< duration of a rest in seconds

    void InitializeOutpost(const MapObjectGameData& data);
    void ClearOutpost();  ///< removes all creatures, and leaves only the first three seats unlocked
    bool ContainsMonster(int onlyId) const { return std::ranges::find(stationedList, onlyId) != stationedList.end(); }
    /// Asks the server to station these creatures. `callback` runs once: when the request has succeeded or failed, or
    /// immediately if nothing has changed or another request is still running.
    void UpdateLineUpData(const Seats& newLineUp, std::function<void()> callback);

    std::array<int, STATION_SEAT_COUNT> stationedList{};  ///< unique ids of the creatures; 0 for a free seat
    Seats lineUpList{};
    std::array<bool, STATION_SEAT_COUNT> unlockList{true, true, true};

    BOOST_DESCRIBE_CLASS(Outpost, (Component), (), (), ())
};
