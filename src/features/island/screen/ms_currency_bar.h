#pragma once

#include "ui/currency_bars/currency_bar.h"

/// Shows how many spirit stones the player has.
class MSCurrencyBar : public CurrencyBar {
public:
    void FirstStep() override;

private:
    int Amount() const override;

    BOOST_DESCRIBE_CLASS(MSCurrencyBar, (CurrencyBar), (), (), ())
};
