#pragma once

#include <functional>

#include "features/player/energy/energy_offer.h"

class CountdownLabel;

/// Sells the energy that the player lacks to reach the maximum, and shows the time until the next point recovers by
/// itself.
class APNotFullUICtrl : public EnergyOffer {
public:
    void OnCreate() override;
    void Step(float seconds) override;
    /// Sets an action to run once, after the next purchase. Closing the window does not remove the action.
    void SetCallback(std::function<void()> action) { callback = std::move(action); }

    Ref<CountdownLabel> refreshTime;

private:
    int MissingPoints() const override;
    void SayEnough() const override;
    void Buying(int points) override;
    void Bought(int points, int gems) override;

    std::function<void()> callback;

    BOOST_DESCRIBE_CLASS(APNotFullUICtrl, (EnergyOffer), (refreshTime), (), ())
};
