#pragma once

#include "ui/currency_bars/stock_bar.h"

/// Shows the player's stone. If the player has no building that stores stone, the bar is empty.
class StoneBar : public StockBar {
public:
    void FirstStep() override;

private:
    int Amount() const override;
    float StoredShare() const override;

    BOOST_DESCRIBE_CLASS(StoneBar, (StockBar), (), (), ())
};
