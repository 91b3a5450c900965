#pragma once

#include "engine/scene/component.h"

/// Counts how long the player has been away from each map that keeps running, so that its producers go on recharging.
/// The counts outlive the run; time while the game is closed doesn't count. The main scene holds the one component.
class MapObjectTimerControl : public Component {
public:
    /// Takes the stored counts back when a player's data loads.
    static void StartCountingExitTime();
    /// Stores them as they are; counting goes on.
    static void StopCountingExitTime();

    /// The map is built and its objects have taken the time off their countdowns.
    static void EnterBaseCamp();
    static void EnterAnniversary();
    static void EntermountainsSeas();

    static constinit int baseCampExitTime, anniversaryExitTime, mountainsSeasExitTime;  ///< seconds

    void Step(float seconds) override;

private:
    BOOST_DESCRIBE_CLASS(MapObjectTimerControl, (Component), (), (), ())
};
