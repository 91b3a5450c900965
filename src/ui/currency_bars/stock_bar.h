#pragma once

#include "engine/base/event.h"
#include "ui/currency_bars/fly_in_bar.h"

class Button;
class QelSlider;

/// Shows how much the player has of something that is kept in stores, and how full they are. A gain counts here only
/// when its icons have arrived.
class StockBar : public FlyInBar {
public:
    Event<void()> Event_OnClick;

    void RefreshValueWithoutAnimation() override;
    void RefreshValueWithAnimation() override;

    Ref<Button> button;
    Ref<QelSlider> slider;
    Ref<Label> text;

protected:
    /// Once, in the first step: shows the stock and keeps up with it from then on.
    void Follow(Event<void(int)>& amountChanged, Event<void(int)>& ceilingChanged);
    virtual int Amount() const = 0;
    virtual float StoredShare() const = 0;  ///< from 0 to 1

private:
    Label& Number() override;
    void PlayArrivalSound() override;
    void OnAmountChanged(int change);

    BOOST_DESCRIBE_CLASS(StockBar, (FlyInBar), (button, slider, text), (), ())
};
