#pragma once

#include "ui/windows/ui_base.h"

class Button;
class Label;

/// Base class of the windows that sell missing energy for diamonds. If the player gets the energy in another way while
/// the window is open, for example by waiting, the window closes and calls `SayEnough`.
class EnergyOffer : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<Label> countText, tipText, diamondCount;
    Ref<Button> diamondButton;

protected:
    void Refresh();
    virtual int MissingPoints() const = 0;
    virtual void SayEnough() const = 0;
    /// Called just before the purchase is sent to the server.
    virtual void Buying(int points) = 0;
    /// Called when the purchase has succeeded, after energy and diamonds have changed.
    virtual void Bought(int points, int gems) = 0;

private:
    void FollowEnergy();
    void Buy();

    BOOST_DESCRIBE_CLASS(EnergyOffer, (UIBase), (countText, tipText, diamondCount, diamondButton), (), ())
};
