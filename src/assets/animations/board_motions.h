#pragma once

#include <any>
#include <functional>
#include <span>

#include "engine/motion/tween.h"

class MapObject;
class Skeleton;
class Sprite;
struct MapObjectData;

/// Animates objects of the board: they slide, pop, gather, scatter and vanish. The parents of board objects are at the
/// origin, so local and world positions are the same.
class BoardMotions {
public:
    using Action = std::function<void()>;
    using Objects = std::span<MapObject* const>;

    /// Moves the object to its cell. The player can't touch it until `time` has passed, or until the tween ends.
    static Tween PlayMoveAnimation(MapObject& object, Vec3 start, Vec3 end, float time, bool CheckMerge = false);
    static void TimerOverCallBack(const std::any& object);  ///< `object` holds a `const UseRef*`

    // The next two functions do nothing while the object is moving.
    static void PlayNewbornAnimation(SceneObject& node);
    static void PlayClickAnimation(SceneObject& node, float currentScale = 1);

    // --- merging
    static Sequence PlayMergeAnimation(Vec3 target, Objects objects, float time, Action callBack);
    static void PlayFloatingGeneralAnimatiom(Objects objects);  ///< scatters the objects around the first one
    /// Makes the object pulse, and move a little towards the target and back, until its tweens are killed. `ResetPos`
    /// and `ResetScale` then restore the object.
    static void InSituMovement(SceneObject& node, Vec3 target, float movementRange, float insituTime, Ease moveEase);
    static void ResetPos(SceneObject& node, Vec3 end, float duration);
    static Tween ResetScale(SceneObject& node, Vec3 endScale, float duration);

    // --- copies for display, which fade and return to their pool; the first function is for copies with a skeleton
    static void PlayDisappearAnimation1(MapObject& copy, float duration, bool forcePlay = false);
    static Tween PlayDisappearAnimation2(MapObject& copy, float duration, bool forcePlay = false);

    // --- features
    static void ClickBatterBall(SceneObject& node, Action callback);
    static void PlaySightAnimation(Sprite& sprite, Action callBack);
    static void PlaySeallockObjectDisappearAnimation(SceneObject& node, Action callback);
    static void PlaySeallockObjectIdleAnimation(SceneObject& node, Action callback);
    /// Lets the objects in `removed` fly into the target. They stay on the board until the callback removes them.
    static void PlayExchangeActivityItemAnimation(MapObject& target, Objects removed, Action callback);
    static void PlayExchangeActivityTrophyBallAnimation(MapObject& target, Action callback);
    static void LoadInitMonsterSkeleton(Skeleton& skeleton, const MapObjectData& creature);
};
