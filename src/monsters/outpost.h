#pragma once

#include <array>
#include <functional>

struct MapObjectGameData;
struct PlunderLineUpData;

/// The places in an outpost for creatures of the home map, which then live on the anniversary map.
class Outpost {
public:
    using Seats = std::array<PlunderLineUpData*, 5>;

    /// Empty, with the first three places open.
    void InitializeOutpost();
    void InitializeOutpost(const MapObjectGameData& data);
    bool ContainsMonster(int onlyId) const;
    /// Asks the server to station these. The callback runs once, whatever comes of it.
    void UpdateLineUpData(const Seats& newLineUp, std::function<void()> callback);

    static constinit int OUTPOST_RESET_TIME;  ///< seconds of a rest; 0 until a saved outpost has been loaded

    std::array<int, 5> stationedList{};  ///< unique ids; 0 for a free place
    Seats lineUpList{};
    std::array<bool, 5> unlockList{true, true, true};
};
