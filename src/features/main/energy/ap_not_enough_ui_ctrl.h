#pragma once

#include "features/main/energy/energy_offer.h"

/// Sells the energy that a chapter needs beyond what the player has. Its parameter is the chapter's need.
class APNotEnoughUICtrl : public EnergyOffer {
public:
    /// Also when he sets out after the energy has returned by itself.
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
