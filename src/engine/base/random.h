#pragma once

#include "engine/base/math.h"

// Plain random numbers, for looks and most rules. Loot tables, and what else must follow from a seed or be recorded,
// draw from `RandomMgr`.

/// From a up to but without b; a when there is nothing between.
int RandomInt(int a, int b);
/// From a to b, both ends possible.
float RandomFloat(float a, float b);
/// A point in the disc of radius 1.
Vec2 RandomInDisc();
/// Makes everything after it repeatable.
void SeedRandom(unsigned seed);
