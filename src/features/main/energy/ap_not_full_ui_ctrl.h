#pragma once

#include <functional>

#include "features/main/energy/energy_offer.h"

class CountdownLabel;

/// Sells energy up to the ceiling, and counts down to the next point that comes by itself.
class APNotFullUICtrl : public EnergyOffer {
public:
    void OnCreate() override;
    void Step(float seconds) override;
    /// Runs once, at the next purchase, however often the window is closed before.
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
