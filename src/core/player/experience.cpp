/*
 * Asks `IsIn` whether the game is in either state that yields experience.
 */
#include "core/player/experience.h"

#include "core/app/is_in.h"

bool IsExperienceEarned() {
    return IsIn(GameState::MainSceneMode, GameState::LevelModel);
}
