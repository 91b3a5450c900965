#pragma once

#include <functional>

#include "engine/motion/tween.h"

class MapObject;

/// Creatures that come, go and die. Whoever kills the sequence keeps its action from running.
class CreatureMotions {
public:
    using Action = std::function<void()>;

    static Sequence PlayEnterHomeAnimation(MapObject& creature, Vec3 target, Action callBack);
    /// The action runs when it has arrived; it has been visible for long by then.
    static Sequence PlayQuitHomeAnimation(MapObject& creature, Vec3 start, Vec3 target, Action callback);
    static Sequence PlayEnterWarAnimation(MapObject& creature, Action callBack);
    /// Does nothing for a creature without a picture.
    static void PlayMonsterDeathAnimation(MapObject& creature, float duration, Action callBack);
};
