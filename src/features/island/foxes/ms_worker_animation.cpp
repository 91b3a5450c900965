/*
 * Plays a fox's visit to an object as a chain of skeleton animations, where a one-shot timer as
 * long as the current animation starts the next step. Init must come first because it attaches the
 * widget to its object. One timer serves all steps, so a new step replaces the pending one. A
 * visit ends in Leave, which gives the widget back to its pool.
 */
#include "features/island/foxes/ms_worker_animation.h"

#include "core/player/com_util.h"
#include "core/time/timer_mgr.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "features/island/island_tools.h"
#include "features/island/pieces/island_piece.h"
#include "ui/pools/pool_mgr.h"

template class RegisterClass<MSWorkerAnimation>;

void MSWorkerAnimation::Init(MapObject& target) {
    mapObject = &target;
    Object().SetParent(&target.Object(), Keep::Local);
    Object().SetLocalPosition({1, 0.5f, 0});
    Object().SetLocalScale({1, 1, 1});
    SetLayer(ComUtil::SortingLayerObjectEffect, target.GetLayer().second);
}

void MSWorkerAnimation::SetLayer(std::string_view layerName, int order) {
    skeleton->SetSortingLayer(layerName);
    skeleton->SetSortingOrder(order);
}

void MSWorkerAnimation::PlayCollectAnimation(Action callback) {
    skeleton->Initialize();
    PlayOnce("in", [this, callback] { PlayCollectAnimationNoIn(callback); });
}

void MSWorkerAnimation::PlayCollectAnimationNoIn(Action callback) {
    skeleton->SetToSetupPose();
    // The loop has no timer, so the fox works until PlayCollectEndAnimation is called.
    skeleton->Play(0, "idle", true);
    if (callback) callback();
}

void MSWorkerAnimation::PlayCollectAnimationNoTime(Action callback) {
    skeleton->Initialize();
    // The chain is built from its end: "in", one round of "idle", "out", then Leave.
    const Action go = [this, callback] { PlayOnce("out", [this, callback] { Leave(callback); }); };
    PlayOnce("in", [this, go] { PlayOnce("idle", go); });
}

void MSWorkerAnimation::PlayCollectEndAnimation(Action callback) {
    // If the object has returned to its pool, the fox leaves without an animation.
    if (!mapObject) return Leave(callback);
    skeleton->Initialize();
    PlayOnce("out", [this, callback] { Leave(callback); }, 0.1f);
}

void MSWorkerAnimation::PlayOnce(std::string_view animation, Action next, float earlier) {
    constexpr float kShortest = 0.05f;
    skeleton->Play(0, animation, false);
    // With `earlier` at 0.1, an animation of 1 s continues after 0.9 s. One of 0.12 s would leave
    // 0.02 s and is raised to 0.05 s.
    const float seconds = std::max(island::LengthOf(*skeleton, animation) - earlier, kShortest);
    timer = TimerMgr::OpenOneTimerWithSecond(seconds, {this, std::move(next)});
}

void MSWorkerAnimation::Leave(const Action& callback) {
    timer = {};
    if (mapObject) IslandPiece::Of(*mapObject).ShowStoreIcon();
    if (callback) callback();
    // Recycling comes last, since the widget may serve another object afterwards.
    PoolMgr_MSWorkerAnimation::RecycleOneMSWorkerAnimation(this);
}
