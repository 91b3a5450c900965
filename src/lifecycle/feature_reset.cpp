#include "core/app/feature_reset.h"

#include "core/player/player_state.h"
#include "engine/base/log.h"

void FeatureReset::All(ResetMoment moment) {
    // `Battle` reopens the window that led to the battle. If this is the raid window, `Plunder` closes it again.
    static constexpr void (*kFeatures[])(ResetMoment) = {
        &Activities, &Anniversary, &Board, &Chapters, &Creatures, &Festival, &HitBrick,
        &Island,     &League,      &Main,  &Battle,   &Plunder,   &Tutorial,
    };
    if (moment == ResetMoment::SignOut) EndPlayerState();
    for (const auto reset : kFeatures) Guarded([&] { reset(moment); });
}
