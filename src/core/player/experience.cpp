#include "core/player/experience.h"

#include "map/board/is_in.h"

bool IsExperienceEarned() {
    return IsIn(GameState::MainSceneMode, GameState::LevelModel);
}
