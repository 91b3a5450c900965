#include "features/social/leaderboard_model.h"

void LeaderboardModel::InitDataFromServer() {}  // STUB
