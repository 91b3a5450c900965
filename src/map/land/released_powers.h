#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <vector>

#include "map/saves/map_data_cache.h"

enum class MapMode : int;

/// Purification powers, combo balls and their results that the server does not know yet.
struct Released {
    std::vector<ReleasedPower> powers;     ///< in the order in which they will land
    std::vector<PurificationData> counts;  ///< purification progress of partly cured cells
    int exp = 0;
    std::string comboBalls;

    bool IsEmpty() const { return powers.empty() && counts.empty() && exp == 0 && comboBalls.empty(); }
};
BOOST_DESCRIBE_STRUCT(Released, (), (powers, counts, exp, comboBalls))

/// Makes sure that purification powers and combo balls take effect exactly once, even if their flights are interrupted.
/// If the player leaves the map, they take effect at once. If the game is killed, the next start loads the record that
/// was saved with the last report that the server has received. Chapters and festivals save the powers with the board
/// instead.
class ReleasedPowers {
public:
    /// Makes all powers in the air and all combo balls take effect at once. Call this when the player leaves the map.
    static void Book();
    /// Completes the powers whose flights were interrupted earlier. Call this when a map has loaded.
    static void BookEarlier(std::vector<ReleasedPower> savedWithBoard);
    /// Stops all flights, and keeps the powers for the next load of the map. Call this when the board is cleared.
    static void Drop();

    /// Returns the powers in the air, in the order in which they will land.
    static std::vector<ReleasedPower> InTheAir();
    /// Saves the powers in the air under the number of a new report. Call this before storing the report.
    static void KeepWith(MapMode map, int report);
    /// Saves the powers and combo balls now, instead of with the next report. Call this if they appear after the report
    /// of the action that caused them.
    static void KeepNow();
    /// Call this whenever the saved game is loaded. Forgets the powers in memory, so that they are read from the
    /// database again. Also deletes them there if the player has continued on another device.
    static void Reload();

    /// experience for cured land; not reported yet
    static constinit int expOfLand;
};
