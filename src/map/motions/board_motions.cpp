/*
 * Moves, scales and fades board objects with tweens and timelines. Moving or exchanged objects are
 * made unselectable first, and callbacks that run later hold a `UseRef` where the object may be
 * gone by then. Display copies are handed back to their pool when their fade ends. In the
 * timelines, a key gives the start, the duration and the value to reach, with times in seconds.
 */
#include "ui/animations/board_motions.h"

#include "config/rows/map_rows.h"
#include "core/player/com_util.h"
#include "core/time/timer_mgr.h"
#include "engine/base/random.h"
#include "engine/draw/sprite.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/object.h"
#include "map/objects/copy_map_object_properties_model.h"
#include "map/objects/i_status.h"
#include "map/objects/map_object.h"
#include "map/panels/seallock_unlock_effect.h"
#include "map/saves/unfinished.h"
#include "ui/animations/anim_mgr.h"
#include "ui/animations/timeline.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/windows/sorting_layer_def.h"

namespace {

/// Returns the z coordinate for objects on this cell: objects further down the screen are in front.
float DepthOf(Point cell) {
    // Cell (2, 3) gets 0.05, and cells with the same sum share one depth.
    return static_cast<float>(cell.x + cell.y) * 0.01f;
}

// Gives null if the node is gone or carries no `MapObject`, so delayed callbacks must test the
// result.
MapObject* ObjectOf(const UseRef& node) {
    return node ? node->Get<MapObject>() : nullptr;
}

/// Grows the object to the scale `swollen` in 0.1 seconds, then lets it settle at `rest` along the curve.
template <Curve AnimMgr::* curve>
void Pop(SceneObject& node, float swollen, float rest) {
    // A node that is already tweening is left alone, so quick repeated clicks do not pile up.
    // Otherwise growth begins at scale 1: a click with a current scale of 0.8 goes from 1 to 0.96
    // and then settles at 0.8.
    if (IsTweening(node)) return;
    node.SetLocalScale({1, 1, 1});
    TweenScale(node, swollen, 0.1f).SetEase(Ease::Linear).OnComplete([node = Ref(&node), rest] {
        TweenScale(*node, rest, 1).SetEase(AnimMgr::Instance().*curve);
    });
}
}  // namespace

// Blocks selection during the move. Both the end of the tween and the timer can lift the block, so
// the object does not stay locked if the tween is stopped early. With a `time` of 0 there is no
// timer, and the tween alone does it.
Tween BoardMotions::PlayMoveAnimation(MapObject& object, Vec3 start, Vec3 end, float time, bool CheckMerge) {
    SceneObject& node = object.Object();
    node.SetPosition(start);
    object.SetIsCanBeSelected(false);
    // Objects bound to a cell take their depth from it, whatever `end.z` says. Floating ones keep
    // the depth they were given.
    if (!object.IsFloatingObject()) end.z = DepthOf(object.StaticPos());
    // pass a pointer: a `std::any` that holds the `UseRef` itself would allocate memory
    if (time > 0) TimerMgr::OpenOneTimerWithSecond(time, [use = UseRef(&node)] { TimerOverCallBack(&use); });
    return TweenLocalPosition(node, end, time).OnComplete([node = UseRef(&node), CheckMerge] {
        MapObject* arrived = ObjectOf(node);
        if (!arrived) return;
        arrived->SetIsCanBeSelected(true);
        const IStatus* status = arrived->CurrentStatus();
        if (CheckMerge && status && status->Name() == StatusName::Idle) arrived->AnimationOverCheckMerge();
    });
}

void BoardMotions::TimerOverCallBack(const std::any& object) {
    // The `std::any` must hold exactly a `const UseRef*`. For another type, even a plain
    // `UseRef*`, the cast throws.
    MapObject* moved = ObjectOf(*std::any_cast<const UseRef*>(object));
    if (moved && moved->CurrentMergeState() != MergeState::MergeAnimation) moved->SetIsCanBeSelected(true);
}

void BoardMotions::PlayNewbornAnimation(SceneObject& node) {
    Pop<&AnimMgr::newbornAnimationCurve>(node, 1.5f, 1);
}
void BoardMotions::PlayClickAnimation(SceneObject& node, float currentScale) {
    Pop<&AnimMgr::clickAnimationCurve>(node, currentScale * 1.2f, currentScale);
}

// --- merging

Sequence BoardMotions::PlayMergeAnimation(Vec3 target, Objects objects, float time, Action callBack) {
    Timeline line;
    // All tweens start at 0 and last equally long, so the objects arrive together and the callback
    // runs once for the whole group.
    for (const MapObject* object : objects) line.Insert(0, TweenLocalPosition(object->Object(), target, time));
    line.OnComplete(std::move(callBack));
    return line;
}

void BoardMotions::PlayFloatingGeneralAnimatiom(Objects objects) {
    if (objects.empty()) return;
    const Vec3 centre = objects.front()->Object().Position();
    for (const MapObject* object : objects) {
        const Vec2 point = RandomInDisc();
        const float distance = Length(point);
        // Pushes the point outwards by 0.5, so that objects do not land on the centre: (0.3, 0.4)
        // has length 0.5, is doubled and becomes (0.6, 0.8). A length of 0 has no direction and
        // must not be divided by.
        const Vec2 way = distance > 0 ? point * ((distance + 0.5f) / distance) : Vec2();
        TweenPosition(object->Object(), Axis::X, centre.x + way.x, 0.2f);
        TweenPosition(object->Object(), Axis::Y, centre.y + way.y, 0.2f);
    }
}

void BoardMotions::InSituMovement(SceneObject& node, Vec3 target, float movementRange, float insituTime,
                                  Ease moveEase) {
    const Vec3 place = node.Position();
    const Vec3 way = target - place;
    const float distance = std::hypot(way.x, way.y, way.z);
    // Goes `movementRange` towards the target, not all the way: from the origin with target (3, 4,
    // 0) and range 0.5 the end is (0.3, 0.4, 0). Both tweens below repeat until something stops
    // them.
    const Vec3 end = distance > 0 ? place + way * (movementRange / distance) : place;
    TweenPosition(node, end, insituTime).SetLoops(kForever, LoopType::Yoyo).SetEase(moveEase);
    TweenScale(node, 1.2f, 0.5f).SetLoops(kForever, LoopType::Yoyo).SetEase(Ease::OutCubic);
}

void BoardMotions::ResetPos(SceneObject& node, Vec3 end, float duration) {
    TweenLocalPosition(node, end, duration);
}
Tween BoardMotions::ResetScale(SceneObject& node, Vec3 endScale, float duration) {
    return TweenScale(node, endScale, duration);
}

// --- display copies

static void TakeBack(const UseRef& node) {
    if (MapObject* copy = ObjectOf(node)) CopyMapObjectPropertiesModel::RecycleOneMapobject(*copy);
}

// Fades the figure through its material colour. A copy without a figure shows no fade but is still
// recycled after `duration`.
void BoardMotions::PlayDisappearAnimation1(MapObject& copy, float duration, bool) {
    SceneObject& node = copy.Object();
    KillTweens(node);
    const auto show = [figure = Ref(copy.MeshRender())](float alpha) {
        if (figure) figure->SetValue("_Color", Vec4{1, 1, 1, alpha});
    };
    TweenValue(1.0f, 0.0f, duration, show).SetTarget(node).SetEase(Ease::OutSine).OnComplete([node = UseRef(&node)] {
        TakeBack(node);
    });
}

Tween BoardMotions::PlayDisappearAnimation2(MapObject& copy, float duration, bool) {
    SceneObject& node = copy.Object();
    KillTweens(node);
    // Recycling hangs on `OnKill`, so stopping the returned tween early also gives the copy back.
    // The copy must have an `entitySprite`.
    return TweenAlpha(*copy.entitySprite, 0, duration).OnKill([node = UseRef(&node)] { TakeBack(node); });
}

// --- features

void BoardMotions::ClickBatterBall(SceneObject& node, Action callback) {
    Timeline line;
    line.Scale(node, {{0, 0.2f, 0.8f}, {0.2f, 0.1f, 0.9f}});
    // The effect and the callback come at 0.3, when the ball has been pressed and has begun to
    // spring back; the last tween still runs until 0.4.
    line.CallAt(0.3f, [node = Ref(&node), callback = std::move(callback)] {
        VFXMgr::PlayBatterballVFX(node->Position(), SortingLayerDef::MAP_EFFECT);
        if (callback) callback();
    });
    line.Scale(node, {{0.3f, 0.1f, 1}});
}

void BoardMotions::PlaySightAnimation(Sprite& sprite, Action callBack) {
    SceneObject& node = sprite.Object();
    KillTweens(node);
    // The scale and turn tweens belong to the node and the fade to the sprite, so both have to be
    // stopped before a restart.
    KillTweens(sprite);
    node.SetLocalScale({3.4f, 3.4f, 3.4f});
    sprite.SetColor(ComUtil::Color_A);
    Timeline line;
    line.Scale(node, {{0.13f, 0.15f, 0.7f}, {0.52f, 0.115f, 1}});
    // Fades in from 0.13 to 0.28 and out from 2.135 to 2.215. This is the last key to end, so it
    // sets when the callback runs.
    line.Fade(sprite, {{0.13f, 0.15f, 1}, {2.135f, 0.08f, 0}});
    line.Turn(node, {{0.13f, 0.12f, -45}, {0.28f, 0.12f, 45}, {0.4f, 0.12f, 0}});
    line.OnComplete(std::move(callBack));
}

void BoardMotions::PlaySeallockObjectDisappearAnimation(SceneObject& node, Action callback) {
    // The node must carry a `SeallockUnlockEffect`, as the result of `Get` is used without a test.
    node.Get<SeallockUnlockEffect>()->PlayUnlockAnimation(std::move(callback));
}
void BoardMotions::PlaySeallockObjectIdleAnimation(SceneObject& node, Action callback) {
    node.Get<SeallockUnlockEffect>()->PlayIdleAnimation(std::move(callback));
}

void BoardMotions::PlayExchangeActivityItemAnimation(MapObject& target, Objects removed, Action callback) {
    const auto detach = [](MapObject& object) {
        object.ReturnPoolClearAssociation();
        object.SetIsCanBeSelected(false);
    };
    std::vector<UseRef> trails;
    Timeline line;
    detach(target);
    for (MapObject* object : removed) {
        SceneObject& node = object->Object();
        detach(*object);
        VFXMgr::PlayTrailVFX(node, SortingLayerDef::MAP_EFFECT);
        trails.emplace_back(&node);
        line.Insert(0, TweenPosition(node, target.Object().Position(), 0.5f));
        line.Scale(node, {{0, 0.5f, 0.5f}});
    }
    // The target swells at 0.4, shortly before the flying objects arrive at 0.5, and is back at
    // scale 1 at 0.56. Only then are the trails removed and the callback run.
    line.Scale(target.Object(), {{0.4f, 0.04f, 1.2f}, {0.5f, 0.06f, 1}});
    line.SetEase(Ease::Linear).OnComplete([trails = std::move(trails), callback = std::move(callback)] {
        for (const UseRef& node : trails) VFXMgr::RemoveTrailVFX(node.Get());
        if (callback) callback();
    });
    Unfinished::Add(line);
}

void BoardMotions::PlayExchangeActivityTrophyBallAnimation(MapObject& target, Action callback) {
    SceneObject& node = target.Object();
    node.SetLocalScale({0, 0, 0});
    Timeline line;
    // Grows out of nothing, overshoots to 1.2, dips to 0.9 and rests at 1 after 0.2 seconds.
    line.Scale(node, {{0, 0.08f, 1.2f}, {0.08f, 0.04f, 0.9f}, {0.12f, 0.08f, 1}});
    line.OnComplete(std::move(callback));
}
