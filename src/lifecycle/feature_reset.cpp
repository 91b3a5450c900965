#include "core/app/feature_reset.h"

#include "engine/base/log.h"

void FeatureReset::All(ResetMoment moment) {
    static constexpr void (*kFeatures[])(ResetMoment) = {
        &Activities, &Anniversary, &Board, &Chapters, &Creatures, &Festival, &Handbook, &HitBrick,
        &Island,     &League,      &Main,  &Plunder,  &Shop,      &Social,   &Tasks,    &Tutorial,
    };
    for (const auto reset : kFeatures) Guarded([&] { reset(moment); });
}
