#pragma once

#include "ui/currency_bars/stock_bar.h"

/// Shows the player's gold. The slider is full if the player cannot store any.
class GoldBar : public StockBar {
public:
    void FirstStep() override;

private:
    int Amount() const override;
    float StoredShare() const override;

    BOOST_DESCRIBE_CLASS(GoldBar, (StockBar), (), (), ())
};
