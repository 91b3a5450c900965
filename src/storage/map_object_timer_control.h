#pragma once

#include "engine/scene/component.h"

/// Counts how long the player has been away from each map that continues in the meantime, so that its producers can
/// catch up. The counts survive a restart, but time while the game is closed does not count. The main scene holds the
/// only component of this kind.
class MapObjectTimerControl : public Component {
public:
    /// Reads the saved counts. Call this when a player's data loads.
    static void StartCountingExitTime();
    /// Saves the counts; counting continues.
    static void StopCountingExitTime();

    /// The next three functions end the absence from a map. Call them when the map is built, after its objects have
    /// subtracted the time from their countdowns.
    static void EnterBaseCamp();
    static void EnterAnniversary();
    static void EntermountainsSeas();

    static constinit int baseCampExitTime, anniversaryExitTime, mountainsSeasExitTime;  ///< seconds

    void Step(float seconds) override;

private:
    BOOST_DESCRIBE_CLASS(MapObjectTimerControl, (Component), (), (), ())
};
