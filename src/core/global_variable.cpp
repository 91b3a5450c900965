/*
 * Keeps the game state and announces writes to it.
 */
#include "core/global_variable.h"

constinit GameState GlobalVariable::gameState = GameState::MainSceneMode;
constinit Event<void(GameState)> GlobalVariable::Event_GameStateChange;

void GlobalVariable::SetGameState(GameState state) {
    // Stored first, so handlers that call `GetGameState` see the new state.
    gameState = state;
    Event_GameStateChange(state);
}
