#include "features/league/single_contribution_ranking_model.h"

void SingleContributionRankingModel::ReqeustLeagueRankData() {}  // STUB
