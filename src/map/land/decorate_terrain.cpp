/*
 * Activates one random variant of a land decoration and deactivates the others, or deactivates
 * them all. The new year decoration instead deactivates its whole object at its first step.
 */
#include "map/land/decorate_terrain.h"

#include "engine/base/random.h"
#include "engine/scene/register.h"

template class RegisterClass<DecorateTerrain>;
template class RegisterClass<NewYearDecorate>;

void DecorateTerrain::RandomInstance() {
    const auto shown = static_cast<std::size_t>(RandomInt(0, static_cast<int>(variants.size())));
    for (std::size_t i = 0; i < variants.size(); ++i) variants[i]->SetActive(i == shown);
}

void DecorateTerrain::HideAll() {
    for (const auto& variant : variants) variant->SetActive(false);
}

void NewYearDecorate::FirstStep() {
    Object().SetActive(false);
}
