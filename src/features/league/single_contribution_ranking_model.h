#pragma once

/// What each member has done for the league.
class SingleContributionRankingModel {
public:
    static void ReqeustLeagueRankData();
};
