#pragma once

#include <string_view>

#include "engine/base/math.h"
#include "ui/currency_bars/currency_bar.h"

/// Shows how many gems the player has.
class GemBar : public CurrencyBar {
public:
    /// Lets icons fly to the bar, more of them for more gems. The icons first burst apart.
    void PlayFlyInAnimationFromUIElement(const Image& uiElement, int changeCount) override;
    void PlayFlyInAnimation(Vec3 position, std::string_view iconName, int changeCount);
    void FirstStep() override;

protected:
    /// Shows the amount and keeps it up to date. Call once, in `FirstStep`.
    void Follow(Event<void(int)>& amountChanged);
    int Amount() const override;

private:
    void PlayArrivalSound() override;

    BOOST_DESCRIBE_CLASS(GemBar, (CurrencyBar), (), (), ())
};
