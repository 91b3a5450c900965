#pragma once

#include "ui/currency_bars/stock_bar.h"

/// Shows the player's stone. The slider is empty if the player cannot store any.
class StoneBar : public StockBar {
public:
    void FirstStep() override;

private:
    int Amount() const override;
    float StoredShare() const override;

    BOOST_DESCRIBE_CLASS(StoneBar, (StockBar), (), (), ())
};
