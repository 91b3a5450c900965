#pragma once

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "protocol/messages.h"

/// Sets the player's level, as a login does.
inline void PlayAtLevel(int level) {
    GameProto::Essential_data essential;
    essential.set_level(static_cast<unsigned>(level));
    PlayerModel::LoadGameDataFromServer(1000, 1000, {}, essential, {}, 0);
}
