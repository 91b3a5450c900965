#pragma once

#include "monsters/outpost.h"
#include "monsters/resting_creature.h"
#include "monsters/sleep_house.h"

/// The part of `MapObject` that lets creatures rest in houses and outposts.
class Sleeper : public RestingCreature, public SleepHouse, public Outpost {};
