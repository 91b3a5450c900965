/*
 * Refreshes its three bars without animation when it is turned on and when gold or stone is
 * gained.
 */
#include "ui/currency_bars/money_bars.h"

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/scene/register.h"
#include "ui/currency_bars/gem_bar.h"
#include "ui/currency_bars/gold_bar.h"
#include "ui/currency_bars/stone_bar.h"

template class RegisterClass<MoneyBars>;

void MoneyBars::Created() {
    PlayerData& player = PlayerModel::Data();
    // Gems need no handler here, because the gem bar shows a gain at once by itself.
    player.Event_GoldChange.Add(this, &MoneyBars::OnAmountChanged);
    player.Event_StoneChange.Add(this, &MoneyBars::OnAmountChanged);
}

void MoneyBars::TurnedOn() {
    goldBar->RefreshValueWithoutAnimation();
    stoneBar->RefreshValueWithoutAnimation();
    gemBar->RefreshValueWithoutAnimation();
}

void MoneyBars::OnAmountChanged(int change) {
    // A stock bar holds a gain back for its icons, so gains are pushed through here. Losses it
    // shows by itself.
    if (change > 0) TurnedOn();
}
