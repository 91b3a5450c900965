#pragma once

#include "engine/scene/component.h"

class GemBar;
class GoldBar;
class StoneBar;

/// Shows the player's coins, stone and diamonds in a window that covers the bars of the main screen. No icons fly to
/// these bars, so they show a gain at once.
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
