#pragma once

#include "map/creatures/outpost.h"
#include "map/creatures/resting_creature.h"
#include "map/creatures/sleep_house.h"

/// The part of `MapObject` that lets creatures rest in houses and outposts.
class Sleeper : public RestingCreature, public SleepHouse, public Outpost {};
