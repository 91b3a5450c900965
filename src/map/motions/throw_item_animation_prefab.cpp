/*
 * Sends a thrown item's icon from its place on the map to a bar, and returns the item to the pool
 * held by `MapMgr`. Without a bar, no flight is played.
 */
#include "map/motions/throw_item_animation_prefab.h"

#include "engine/base/format.h"
#include "engine/draw/sprite.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "map/board/map_mgr.h"
#include "ui/animations/icon_flights.h"
#include "ui/notices/tip_fly_message.h"
#include "ui/pools/component_pool.h"

template class RegisterClass<ThrowItemAnimationPrefab>;

void ThrowItemAnimationPrefab::FlyToBar(int id) {
    if (!tmpBar) return;
    TipFlyMessage message;
    message.startPos = Object().Position();
    message.startFromMap = true;
    message.endPos = tmpBar->Object().Position();
    message.iconName = TextOf(id);
    IconFlights::PlayTipFlyAnimation(message);
}

void ThrowItemAnimationPrefab::RecycleInstance() {
    // A tween that still ran after the return could move an instance that the pool has already
    // handed out again, so the tweens end first.
    KillTweens(Object());
    ReturnToPool();
}

void ThrowItemAnimationPrefab::ReturnToPool() {
    MapMgr::throwItemAnimationPrefab().RecycleInstance(this);
}
