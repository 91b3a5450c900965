#include "map/board/board_widgets.h"

#include "assets/animations/throw_item_animation_prefab.h"
#include "core/resources/res_mgr.h"
#include "core/scene/hp_slider.h"
#include "features/island/areas/ms_map_unlock_slider.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "map/land/decorate_terrain.h"
#include "map/objects/producers/collect_ball.h"
#include "map/objects/producers/collect_progressbar.h"
#include "map/objects/widgets/monster_tip.h"
#include "map/objects/widgets/move_tip.h"
#include "map/objects/widgets/pollute_slider.h"
#include "map/objects/widgets/sleep_slider.h"
#include "map/panels/build_slider.h"
#include "map/panels/map_unlock_slider.h"
#include "map/touch/click_to_collect_tip.h"
#include "ui/pools/component_pool.h"
#include "ui/widgets/derivative_progressbar.h"
#include "ui/windows/common_object_mgr.h"

namespace {
/// Returns the pool for a class of widgets, created on first use.
template <class Widget>
ComponentPool<Widget>& PoolOf(std::string_view layout, SceneObject* (*parent)() = &CommonObjectMgr::PoolParent) {
    static constinit ComponentPool<Widget>* pool = nullptr;
    if (!pool) pool = new ComponentPool<Widget>(ResMgr::Load<Template>(layout), parent());
    return *pool;
}
}  // namespace

ComponentPool<BuildSlider>& BoardWidgets::buildSliderPool() {
    return PoolOf<BuildSlider>("BuildSlider");
}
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
ComponentPool<MSMapUnlockSlider>& BoardWidgets::msMapUnlockSliderPool() {
    return PoolOf<MSMapUnlockSlider>("MSMapUnlockSlider", &CommonObjectMgr::MapUnlockSliderParent);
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
ComponentPool<::MoveTip>& BoardWidgets::MoveTip() {
    return PoolOf<::MoveTip>("MoveTip");
}
ComponentPool<ClickToCollectTip>& BoardWidgets::clickToCollectTipPool() {
    return PoolOf<ClickToCollectTip>("ClickToCollect", &CommonObjectMgr::ClickToCollectParent);
}
ComponentPool<TutorialUIDataEditor>& BoardWidgets::guideMarkerPool() {
    return PoolOf<TutorialUIDataEditor>("GuidanCanvasUI", &CommonObjectMgr::GuidanCanvasUI);
}
ComponentPool<DecorateTerrain>& BoardWidgets::decorateTerrainPool() {
    return PoolOf<DecorateTerrain>("wall_0", &CommonObjectMgr::DecorateTerrain);
}

EngineObjectPool<SceneObject>& BoardWidgets::DoubleClickSightTipPool() {
    static auto* pool = new EngineObjectPool<SceneObject>(ResMgr::Load<Template>("DoubleClicSight"));
    return *pool;
}

void BoardWidgets::InitializePool() {
    buildSliderPool();
    throwItemAnimationPrefab();
    sleepSliderPool();
    hpSliderPool();
    mapUnlockSliderPool();
    msMapUnlockSliderPool();
    polluteSliderPool();
    collectProgressbarPool();
    derivativeProgressbarPool();
    CollectBallPool();
    MonsterTipPool();
    MoveTip();
    clickToCollectTipPool();
    guideMarkerPool();
    decorateTerrainPool();
}
