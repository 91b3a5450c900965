#pragma once

#include "engine/motion/tween.h"

/// Makes a tween a permanent part of its target's look: `KillAllTweens` does not end it.
Tween MakeLasting(Tween tween);
