/*
 * Registers the rankings window's class when the program starts.
 */
#include "features/social/leaderboard_ui.h"

#include "engine/scene/register.h"

static const RegisterClass<LeaderboardUI> registration;

void LeaderboardUI::ShowRank(int) {}  // STUB
