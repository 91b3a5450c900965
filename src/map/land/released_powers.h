#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <vector>

#include "map/board/map_data_cache.h"

enum class MapMode : int;

/// What has been released on a map and not been booked yet.
struct Released {
    std::vector<ReleasedPower> powers;     ///< the next to land first
    std::vector<PurificationData> counts;  ///< of cells; the server has yet to hear of them
    int exp = 0;
    std::string comboBalls;

    bool IsEmpty() const { return powers.empty() && counts.empty() && exp == 0 && comboBalls.empty(); }
};
BOOST_DESCRIBE_STRUCT(Released, (), (powers, counts, exp, comboBalls))

/// Sees to it that powers and combo balls are spent exactly once, whatever ends their flights. Who leaves the map finds
/// the land cured that they would have reached. For the time after a kill they are saved with the board: the board of a
/// chapter or a festival holds them itself; on the maps of which the server hears, each report has them beside it, and
/// what stands beside the last report that the server has counted is what is left.
class ReleasedPowers {
public:
    /// The player leaves a map of which the server hears. All that flies lands at once, in the order of its flights.
    static void Book();
    /// A map is complete: the same with what was in the air when its board was saved, or the game was killed.
    static void BookEarlier(std::vector<ReleasedPower> savedWithBoard);
    /// The board goes without a good leave, and its next load books what was in the air.
    static void Drop();

    /// The powers that fly, the next to land first.
    static std::vector<ReleasedPower> InTheAir();
    /// Before that report is kept. Whatever changes here is true from that report on.
    static void KeepWith(MapMode map, int report);
    /// For what is released when its report has already been made.
    static void KeepNow();
    /// The game is loaded anew: what is saved counts, unless the player has gone on with another device.
    static void Reload();

    static constinit int expOfLand;  ///< the report about the land is made, that about its experience comes next
};
