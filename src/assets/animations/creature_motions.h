#pragma once

#include <functional>

#include "engine/motion/tween.h"

class MapObject;

/// Animates creatures that come, go and die. If the sequence is killed, the callback does not run.
class CreatureMotions {
public:
    using Action = std::function<void()>;

    static Sequence PlayEnterHomeAnimation(MapObject& creature, Vec3 target, Action callBack);
    /// The callback runs when the creature has arrived, long after it has become visible.
    static Sequence PlayQuitHomeAnimation(MapObject& creature, Vec3 start, Vec3 target, Action callback);
    static Sequence PlayEnterWarAnimation(MapObject& creature, Action callBack);
    /// Does nothing for a creature without a picture.
    static void PlayMonsterDeathAnimation(MapObject& creature, float duration, Action callBack);
};
