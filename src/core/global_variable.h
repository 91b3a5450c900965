#pragma once

#include "core/game_state.h"
#include "engine/base/event.h"

/// What the whole client shares and nobody else owns.
class GlobalVariable {
public:
    static GameState GetGameState() { return gameState; }
    static void SetGameState(GameState state);
    static Event<void(GameState)> Event_GameStateChange;  ///< raised by every write, also of the same state

private:
    static constinit GameState gameState;
};
