#pragma once

#include "engine/scene/component.h"

class GemBar;
class GoldBar;
class StoneBar;

/// Shows the player's coins, stone and diamonds in windows that cover the main screen's bars. Gains are shown at once,
/// without flying icons.
class MoneyBars : public Component {
public:
    void Created() override;
    void TurnedOn() override;

    Ref<GoldBar> goldBar;
    Ref<StoneBar> stoneBar;
    Ref<GemBar> gemBar;

private:
    void OnAmountChanged(int change);

    BOOST_DESCRIBE_CLASS(MoneyBars, (Component), (goldBar, stoneBar, gemBar), (), ())
};
