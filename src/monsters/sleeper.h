#pragma once

#include "monsters/outpost.h"
#include "monsters/resting_creature.h"
#include "monsters/sleep_house.h"

/// The parts of an object for creatures that get tired, and for the houses where they rest.
class Sleeper : public RestingCreature, public SleepHouse, public Outpost {};
