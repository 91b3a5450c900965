#pragma once

#include "engine/motion/tween.h"

/// This motion belongs to the look of its target for as long as that exists: `KillAllTweens` leaves it alone.
Tween MakeLasting(Tween tween);
