#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <vector>

#include "map/board/map_data_cache.h"

enum class MapMode : int;

/// Purification powers, cure counts, experience and combo balls of one map that the server has not booked yet.
struct Released {
    std::vector<ReleasedPower> powers;     ///< in the order in which they will land
    std::vector<PurificationData> counts;  ///< cure counts of cells that are not reported yet
    int exp = 0;
    std::string comboBalls;

    bool IsEmpty() const { return powers.empty() && counts.empty() && exp == 0 && comboBalls.empty(); }
};
BOOST_DESCRIBE_STRUCT(Released, (), (powers, counts, exp, comboBalls))

/// Makes sure that purification powers and combo balls take effect exactly once, even if their flights are interrupted.
/// When the player leaves the map, the powers in the air land at once. In case the game is killed, powers and balls are
/// also saved: with the board in chapters and festivals; with each report on the home map and the anniversary map,
/// whose land is reported. The next start uses the record that was saved with the last report that the server has
/// received.
class ReleasedPowers {
public:
    /// Call this when the player leaves a map whose land is reported. Everything in the air lands at once, in the order
    /// of arrival.
    static void Book();
    /// Call this when a map has loaded. Lands the powers that were in the air when its board was saved or the game was
    /// killed.
    static void BookEarlier(std::vector<ReleasedPower> savedWithBoard);
    /// Call this when the board is cleared without `Book`. The next load of the map then books what was in the air.
    static void Drop();

    /// Returns the powers in the air, in the order in which they will land.
    static std::vector<ReleasedPower> InTheAir();
    /// Call this before a report is stored. Saves the powers in the air, for the case that this is the last report that
    /// the server receives.
    static void KeepWith(MapMode map, int report);
    /// Saves the powers and combo balls on the board now. Call this if they were released after the report of the
    /// action that caused them.
    static void KeepNow();
    /// Call this when the game is loaded again. Keeps the saved records unless the player has continued on another
    /// device.
    static void Reload();

    /// experience that still has to be reported, for land that was already reported as cured
    static constinit int expOfLand;
};
