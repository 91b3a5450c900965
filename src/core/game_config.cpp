/*
 * Answers with a constant, so callers always take the non-store path.
 */
#include "core/game_config.h"

bool GameConfig::IsPublish() {
    return false;
}
