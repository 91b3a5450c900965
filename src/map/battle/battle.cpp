/*
 * Keeps a list of the battles, filled by their constructor, and answers the static queries by
 * searching it. Nothing is taken off the list, so a battle must live as long as queries are made.
 */
#include "map/battle/battle.h"

#include <algorithm>
#include <vector>

namespace {
// `constinit`, so that battles defined as constants in other source files can register during
// static initialization.
constinit std::vector<const Battle*> battles;

const Battle* Find(auto fits) {
    const auto found = std::ranges::find_if(battles, fits);
    return found == battles.end() ? nullptr : *found;
}
}  // namespace

Battle::Battle() {
    battles.push_back(this);
}

const Battle* Battle::Current() {
    return Find([](const Battle* each) { return each->IsFighting(); });
}

const Battle* Battle::WarOf(const MapObject& creature) {
    return Find([&](const Battle* each) { return each->Has(creature); });
}

bool Battle::IsWarOn() {
    return std::ranges::any_of(battles, &Battle::IsOn);
}
