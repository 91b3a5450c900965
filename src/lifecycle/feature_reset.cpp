#include "core/app/feature_reset.h"

#include "engine/base/log.h"

void FeatureReset::All(ResetMoment moment) {
    // `Battle` reopens the window that led to the battle. If this is the raid window, `Plunder` closes it again.
    static constexpr void (*kFeatures[])(ResetMoment) = {
        &Activities, &Anniversary, &Board,  &Chapters, &Creatures, &Festival, &Handbook, &HitBrick, &Island,
        &League,     &Main,        &Battle, &Plunder,  &Shop,      &Social,   &Tasks,    &Tutorial,
    };
    for (const auto reset : kFeatures) Guarded([&] { reset(moment); });
}
