#pragma once

#include "engine/scene/component.h"

class GemBar;
class GoldBar;
class StoneBar;

/// The player's coins, stone and diamonds, for a window that covers those of the main screen. No icons fly to them, so
/// they show a gain at once.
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
