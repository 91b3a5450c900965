#pragma once

#include <any>
#include <functional>
#include <span>

#include "engine/motion/tween.h"

class MapObject;
class Skeleton;
class Sprite;
struct MapObjectData;

/// Objects of the board: they slide, pop, gather, scatter and vanish. The parents of board objects stand at the origin,
/// so that places in the world are also local ones.
class BoardMotions {
public:
    using Action = std::function<void()>;
    using Objects = std::span<MapObject* const>;

    /// To its cell. It can be touched again after the time, also when the tween was killed.
    static Tween PlayMoveAnimation(MapObject& object, Vec3 start, Vec3 end, float time, bool CheckMerge = false);
    static void TimerOverCallBack(const std::any& object);  ///< a `const UseRef*`

    // Nothing happens while the node moves.
    static void PlayNewbornAnimation(SceneObject& node);
    static void PlayClickAnimation(SceneObject& node, float currentScale = 1);

    // --- merging
    static Sequence PlayMergeAnimation(Vec3 target, Objects objects, float time, Action callBack);
    static void PlayFloatingGeneralAnimatiom(Objects objects);  ///< scatters them around the first one
    /// Leans to the target and pulses until it is killed; the two others bring it back.
    static void InSituMovement(SceneObject& node, Vec3 target, float movementRange, float insituTime, Ease moveEase);
    static void ResetPos(SceneObject& node, Vec3 end, float duration);
    static Tween ResetScale(SceneObject& node, Vec3 endScale, float duration);

    // --- display copies that fade and go back to their pool: those with a skeleton, and the others
    static void PlayDisappearAnimation1(MapObject& copy, float duration, bool forcePlay = false);
    static Tween PlayDisappearAnimation2(MapObject& copy, float duration, bool forcePlay = false);

    // --- features
    static void ClickBatterBall(SceneObject& node, Action callback);
    static void PlaySightAnimation(Sprite& sprite, Action callBack);
    static void PlaySeallockObjectDisappearAnimation(SceneObject& node, Action callback);
    static void PlaySeallockObjectIdleAnimation(SceneObject& node, Action callback);
    /// The objects fly into the target; the action removes them.
    static void PlayExchangeActivityItemAnimation(MapObject& target, Objects removed, Action callback);
    static void PlayExchangeActivityTrophyBallAnimation(MapObject& target, Action callback);
    static void LoadInitMonsterSkeleton(Skeleton& skeleton, const MapObjectData& creature);
};
