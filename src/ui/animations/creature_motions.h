#pragma once

#include <functional>

#include "engine/motion/tween.h"

class MapObject;

/// Animates creatures that come, go and die. If the sequence is killed, the callback does not run.
class CreatureMotions {
public:
    using Action = std::function<void()>;

    /// Shows a creature and the cloud below it at this opacity. Objects attached to it, such as bars, stay visible.
    static void SetOpacity(const MapObject& creature, float alpha);

    static Sequence PlayEnterHomeAnimation(MapObject& creature, Vec3 target, Action callBack);
    /// Fades the creature in at `start`, and calls back when it arrives at `target`.
    static Sequence PlayQuitHomeAnimation(MapObject& creature, Vec3 start, Vec3 target, Action callback);
    static Sequence PlayEnterWarAnimation(MapObject& creature, Action callBack);
    /// Does nothing and never calls back if the creature has no `entityNode`.
    static void PlayMonsterDeathAnimation(MapObject& creature, float duration, Action callBack);
};
