#pragma once

#include "features/player/energy/energy_offer.h"

/// Sells the energy that the player lacks for a chapter. The parameter is the energy that the chapter costs.
class APNotEnoughUICtrl : public EnergyOffer {
public:
    /// Raised when the player has bought the missing energy, or presses the start button of `APEnoughUICtrl`.
    static constinit Event<void()> Event_BuyAPSucceed;

    void OnCreate() override;
    using EnergyOffer::OnShow;
    void OnShow(const std::any& param1) override;

private:
    int MissingPoints() const override;
    void SayEnough() const override;
    void Buying(int points) override;
    void Bought(int points, int gems) override;

    int needAP = 0;

    BOOST_DESCRIBE_CLASS(APNotEnoughUICtrl, (EnergyOffer), (), (), ())
};
