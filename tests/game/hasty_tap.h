#pragma once

#include "engine/input/simulate.h"
#include "game/game.h"

/// A tap that was on its way already: unlike `Press` and `Tap`, it does not wait until the player has seen where it
/// lands. It takes a tenth of a second, and replies are quick.
inline void HastyTap(Vec2 point) {
    Simulated::Press(point);
    Game::Frame(GameTime::kFrameSeconds / 2);
    Simulated::Release();
    Game::Frame(GameTime::kFrameSeconds / 2);
    Game::CatchUp();
}
