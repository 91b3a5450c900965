#pragma once

#include "ui/currency_bars/stock_bar.h"

/// Shows the player's gold. If the player has no building that stores gold, the bar is full.
class GoldBar : public StockBar {
public:
    void FirstStep() override;

private:
    int Amount() const override;
    float StoredShare() const override;

    BOOST_DESCRIBE_CLASS(GoldBar, (StockBar), (), (), ())
};
