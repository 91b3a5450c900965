#pragma once

#include "engine/scene/component.h"

/// Counts how long the player has been away from the home map, the anniversary map and the island, so that their
/// objects can catch up. Time while the game is closed does not count. The main scene holds the only component of this
/// kind.
class MapObjectTimerControl : public Component {
public:
    /// Loads the saved time away from each map, and starts counting. Call this when a player's data loads.
    static void StartCountingExitTime();
    /// Saves the time away from each map. Despite its name, does not stop counting.
    static void StopCountingExitTime();

    /// The next three functions reset a map's time to 0. Call them when the map has loaded and its objects have caught
    /// up. For the anniversary map, also wait until the countdowns are saved, because each visit begins with the saved
    /// ones. They are not saved while the player only looks at a garden that was last played on another device.
    static void EnterBaseCamp();
    static void EnterAnniversary();
    static void EntermountainsSeas();

    static constinit int baseCampExitTime, anniversaryExitTime, mountainsSeasExitTime;  ///< seconds

    void Step(float seconds) override;

private:
    BOOST_DESCRIBE_CLASS(MapObjectTimerControl, (Component), (), (), ())
};
