#pragma once

#include "monsters/outpost.h"
#include "monsters/resting_creature.h"
#include "monsters/sleep_house.h"

/// Tires, and rests in a house.
class Sleeper : public RestingCreature, public SleepHouse, public Outpost {};
