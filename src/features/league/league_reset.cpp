#include "core/app/feature_reset.h"
#include "features/league/league_war_model.h"

void FeatureReset::League(ResetMoment moment) {
    if (moment == ResetMoment::ConnectionLost) {
        if (auto* war = LeagueWarModel::Instance()) war->AbnormalDisconnectionInit(true);
    }
    // STUB: forget the player at ResetMoment::SignOut
}
