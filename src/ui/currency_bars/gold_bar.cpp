/*
 * Supplies the stock bar with the player's gold, its limit and the events that announce changes of
 * either.
 */
#include "ui/currency_bars/gold_bar.h"

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "ui/widgets/qel_slider.h"

template class RegisterClass<GoldBar>;

void GoldBar::FirstStep() {
    PlayerData& player = PlayerModel::Data();
    Follow(player.Event_GoldChange, player.Event_GoldCeilingChanged);
}

int GoldBar::Amount() const {
    return PlayerModel::Data().CurrentGold();
}

float GoldBar::StoredShare() const {
    const PlayerData& player = PlayerModel::Data();
    // Also catches a limit of 0, which would otherwise be a divisor: 0 of 0 counts as full. Below
    // the limit, 50 of 200 gives 0.25.
    if (player.CurrentGold() >= player.GoldCeiling()) return 1;
    return Clamp01(static_cast<float>(player.CurrentGold()) / static_cast<float>(player.GoldCeiling()));
}
