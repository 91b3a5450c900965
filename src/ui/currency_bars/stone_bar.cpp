/*
 * Supplies the stock bar with the player's stone, its limit and the events that announce changes
 * of either.
 */
#include "ui/currency_bars/stone_bar.h"

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "ui/widgets/qel_slider.h"

template class RegisterClass<StoneBar>;

void StoneBar::FirstStep() {
    PlayerData& player = PlayerModel::Data();
    Follow(player.Event_StoneChange, player.Event_StoneCeilingChanged);
}

int StoneBar::Amount() const {
    return PlayerModel::Data().CurrentStone();
}

float StoneBar::StoredShare() const {
    const PlayerData& player = PlayerModel::Data();
    // Avoids a division by zero. Unlike the gold bar, a limit of 0 counts as empty here.
    if (player.StoneCeiling() <= 0) return 0;
    // Clamped because the stock may exceed its limit: 300 of 200 gives 1, not 1.5.
    return Clamp01(static_cast<float>(player.CurrentStone()) / static_cast<float>(player.StoneCeiling()));
}
