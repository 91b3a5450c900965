#pragma once

#include "engine/motion/tween.h"

/// Protects a tween from `KillAllTweens`. Use it for tweens that are a permanent part of their target's look.
Tween MakeLasting(Tween tween);
