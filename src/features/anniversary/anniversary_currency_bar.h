#pragma once

#include "ui/currency_bars/currency_bar.h"

/// Shows how much anniversary currency the player has. Gains are added when their flying icons arrive.
class AnniversaryCurrencyBar : public CurrencyBar {
public:
    void FirstStep() override;

private:
    int Amount() const override;

    BOOST_DESCRIBE_CLASS(AnniversaryCurrencyBar, (CurrencyBar), (), (), ())
};
