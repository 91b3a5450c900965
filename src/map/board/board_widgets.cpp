/*
 * Hands out the shared pools of the board's bars, tips and markers. Most accessors only tell
 * `PoolOf` the component type and the name of its layout, and three of them add a parent from
 * `CommonObjectMgr`. `DoubleClickSightTipPool` keeps its pool itself. `InitializePool` calls
 * accessors merely to have their pools created, then raises an event so that others can do the
 * same.
 */
#include "map/board/board_widgets.h"

#include "map/board/widget_pool.h"
#include "map/land/decorate_terrain.h"
#include "map/motions/throw_item_animation_prefab.h"
#include "map/objects/producers/collect_ball.h"
#include "map/objects/producers/collect_progressbar.h"
#include "map/objects/producers/derivative_progressbar.h"
#include "map/objects/widgets/monster_tip.h"
#include "map/objects/widgets/move_tip.h"
#include "map/objects/widgets/pollute_slider.h"
#include "map/objects/widgets/sleep_slider.h"
#include "map/panels/build_slider.h"
#include "map/panels/map_unlock_slider.h"
#include "map/touch/click_to_collect_tip.h"
#include "ui/widgets/hp_slider.h"

ComponentPool<BuildSlider>& BoardWidgets::buildSliderPool() {
    return PoolOf<BuildSlider>("BuildSlider");
}
// The layout's name differs from the class name here, as it also does for `ClickToCollectTip` and
// `DecorateTerrain`.
ComponentPool<ThrowItemAnimationPrefab>& BoardWidgets::throwItemAnimationPrefab() {
    return PoolOf<ThrowItemAnimationPrefab>("ThrowPrefab");
}
ComponentPool<SleepSlider>& BoardWidgets::sleepSliderPool() {
    return PoolOf<SleepSlider>("SleepSlider");
}
ComponentPool<HPSlider>& BoardWidgets::hpSliderPool() {
    return PoolOf<HPSlider>("HPSlider");
}
ComponentPool<MapUnlockSlider>& BoardWidgets::mapUnlockSliderPool() {
    return PoolOf<MapUnlockSlider>("MapUnlockSlider", &CommonObjectMgr::MapUnlockSliderParent);
}
ComponentPool<PolluteSlider>& BoardWidgets::polluteSliderPool() {
    return PoolOf<PolluteSlider>("PolluteSlider");
}
ComponentPool<CollectProgressbar>& BoardWidgets::collectProgressbarPool() {
    return PoolOf<CollectProgressbar>("CollectProgressbar");
}
ComponentPool<DerivativeProgressbar>& BoardWidgets::derivativeProgressbarPool() {
    return PoolOf<DerivativeProgressbar>("DerivativeProgressbar");
}
ComponentPool<CollectBall>& BoardWidgets::CollectBallPool() {
    return PoolOf<CollectBall>("CollectBall");
}
ComponentPool<MonsterTip>& BoardWidgets::MonsterTipPool() {
    return PoolOf<MonsterTip>("MonsterTip");
}
// The leading `::` is needed, because inside this class `MoveTip` means the method and hides the
// component class.
ComponentPool<::MoveTip>& BoardWidgets::MoveTip() {
    return PoolOf<::MoveTip>("MoveTip");
}
ComponentPool<ClickToCollectTip>& BoardWidgets::clickToCollectTipPool() {
    return PoolOf<ClickToCollectTip>("ClickToCollect", &CommonObjectMgr::ClickToCollectParent);
}
ComponentPool<DecorateTerrain>& BoardWidgets::decorateTerrainPool() {
    return PoolOf<DecorateTerrain>("wall_0", &CommonObjectMgr::DecorateTerrain);
}

// Holds plain scene objects instead of components, so it does not come from `PoolOf`. The template
// is loaded on the first call. The pool is never deleted, so no destructor runs for it when the
// program exits.
EngineObjectPool<SceneObject>& BoardWidgets::DoubleClickSightTipPool() {
    static auto* pool = new EngineObjectPool<SceneObject>(ResMgr::Load<Template>("DoubleClicSight"));
    return *pool;
}

// The returned references are ignored on purpose. A pool that is left out here still works, but
// its layout is then loaded at the first use.
void BoardWidgets::InitializePool() {
    buildSliderPool();
    throwItemAnimationPrefab();
    sleepSliderPool();
    hpSliderPool();
    mapUnlockSliderPool();
    polluteSliderPool();
    collectProgressbarPool();
    derivativeProgressbarPool();
    CollectBallPool();
    MonsterTipPool();
    MoveTip();
    clickToCollectTipPool();
    decorateTerrainPool();
    // Raised last, so listeners can rely on the pools above.
    Event_InitializePool();
}
