#pragma once

#include <any>
#include <functional>
#include <span>

#include "engine/motion/tween.h"

class MapObject;
class Skeleton;
class Sprite;
struct MapObjectData;

/// Animates objects of the board: they slide, pop, gather, scatter and vanish. These functions use local and world
/// positions alike, because both are the same on the board.
class BoardMotions {
public:
    using Action = std::function<void()>;
    using Objects = std::span<MapObject* const>;

    /// Moves the object from `start` to `end`. The player can't select it until it arrives.
    static Tween PlayMoveAnimation(MapObject& object, Vec3 start, Vec3 end, float time, bool CheckMerge = false);
    /// Lets the player select a moved object again, unless it is being merged. `object` holds a `const UseRef*` to it.
    static void TimerOverCallBack(const std::any& object);

    // The next two functions do nothing if the object is already being animated.
    static void PlayNewbornAnimation(SceneObject& node);
    static void PlayClickAnimation(SceneObject& node, float currentScale = 1);

    // --- merging
    static Sequence PlayMergeAnimation(Vec3 target, Objects objects, float time, Action callBack);
    /// scatters all objects around the first one's position
    static void PlayFloatingGeneralAnimatiom(Objects objects);
    /// Makes the object pulse, and move towards the target and back, until its tweens are killed.
    static void InSituMovement(SceneObject& node, Vec3 target, float movementRange, float insituTime, Ease moveEase);
    static void ResetPos(SceneObject& node, Vec3 end, float duration);
    static Tween ResetScale(SceneObject& node, Vec3 endScale, float duration);

    // --- fade out a copy of a board object, then return it to its pool: `...1` is for skeletons, `...2` for sprites
    static void PlayDisappearAnimation1(MapObject& copy, float duration, bool forcePlay = false);
    static Tween PlayDisappearAnimation2(MapObject& copy, float duration, bool forcePlay = false);

    // --- features
    static void ClickBatterBall(SceneObject& node, Action callback);
    static void PlaySightAnimation(Sprite& sprite, Action callBack);
    static void PlaySeallockObjectDisappearAnimation(SceneObject& node, Action callback);
    static void PlaySeallockObjectIdleAnimation(SceneObject& node, Action callback);
    /// Lets the objects in `removed` fly into the target. The callback must remove them from the board.
    static void PlayExchangeActivityItemAnimation(MapObject& target, Objects removed, Action callback);
    static void PlayExchangeActivityTrophyBallAnimation(MapObject& target, Action callback);
    static void LoadInitMonsterSkeleton(Skeleton& skeleton, const MapObjectData& creature);
};
