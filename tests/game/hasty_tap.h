#pragma once

#include "engine/input/simulate.h"
#include "game/game.h"

/// Taps at once, even on something that has only just appeared, then waits for the replies.
inline void HastyTap(Vec2 point) {
    Simulated::Press(point);
    Game::Frame(GameTime::kFrameSeconds / 2);
    Simulated::Release();
    Game::Frame(GameTime::kFrameSeconds / 2);
    Game::CatchUp();
}
