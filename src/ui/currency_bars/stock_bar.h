#pragma once

#include "ui/currency_bars/currency_bar.h"

class QelSlider;

/// Shows how much the player has of a resource that has a limit, and how much of the limit is used.
class StockBar : public CurrencyBar {
public:
    void RefreshValueWithoutAnimation() override;
    void RefreshValueWithAnimation() override;
    void Step(float seconds) override;

    Ref<QelSlider> slider;

protected:
    /// Shows the amount, and updates it when the events are raised. Gains are shown when their flying icons arrive, or
    /// after a few seconds if none fly. Call this once, in `FirstStep`.
    void Follow(Event<void(int)>& amountChanged, Event<void(int)>& ceilingChanged);
    virtual float StoredShare() const = 0;  ///< the amount divided by its limit, from 0 to 1

private:
    void OnAmountChanged(int change);

    float secondsToArrive = 0;  ///< until a gain is shown even if no icon has arrived

    BOOST_DESCRIBE_CLASS(StockBar, (CurrencyBar), (slider), (), ())
};
