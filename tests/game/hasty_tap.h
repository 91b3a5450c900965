#pragma once

#include "engine/input/simulate.h"
#include "game/game.h"

/// Taps at once, like a player whose finger was already moving: unlike `Press` and `Tap`, it does not wait until the
/// player could have seen what is there. Takes a tenth of a second, and then waits for the replies.
inline void HastyTap(Vec2 point) {
    Simulated::Press(point);
    Game::Frame(GameTime::kFrameSeconds / 2);
    Simulated::Release();
    Game::Frame(GameTime::kFrameSeconds / 2);
    Game::CatchUp();
}
