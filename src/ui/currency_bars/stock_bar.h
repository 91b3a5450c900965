#pragma once

#include "ui/currency_bars/currency_bar.h"

class QelSlider;

/// Shows how much the player has of a resource that is kept in buildings, and how full these buildings are. Gains are
/// added only when their icons have arrived.
class StockBar : public CurrencyBar {
public:
    void RefreshValueWithoutAnimation() override;
    void RefreshValueWithAnimation() override;

    Ref<QelSlider> slider;

protected:
    /// Call this once, in the first step: shows the stock and updates it from then on.
    void Follow(Event<void(int)>& amountChanged, Event<void(int)>& ceilingChanged);
    virtual float StoredShare() const = 0;  ///< from 0 to 1

private:
    void OnAmountChanged(int change);

    BOOST_DESCRIBE_CLASS(StockBar, (CurrencyBar), (slider), (), ())
};
