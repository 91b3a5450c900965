#pragma once

#include "engine/base/math.h"

// Random numbers for effects and most game rules. Loot tables, and anything else that must be repeatable or recorded,
// use `RandomMgr`.

/// Returns a number in [a, b), or a if that range is empty.
int RandomInt(int a, int b);
/// Returns a number in [a, b].
float RandomFloat(float a, float b);
/// Returns a random point inside a circle of radius 1.
Vec2 RandomInDisc();
/// Seeds this thread's random numbers, for example to make a test repeatable.
void SeedRandom(unsigned seed);
