#pragma once

#include <functional>

#include "features/main/energy/energy_offer.h"

class CountdownLabel;

/// Sells the energy that is missing to the maximum, and shows the time until the next point recovers by itself.
class APNotFullUICtrl : public EnergyOffer {
public:
    void OnCreate() override;
    void Step(float seconds) override;
    /// Sets the action that runs once, after the next purchase. It stays set when the window is closed and opened
    /// again.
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
