#pragma once

#include "engine/base/event.h"

class BuildSlider;
class ClickToCollectTip;
class CollectBall;
class CollectProgressbar;
class DecorateTerrain;
class DerivativeProgressbar;
class HPSlider;
class MSMapUnlockSlider;
class MapUnlockSlider;
class MonsterTip;
class MoveTip;
class PolluteSlider;
class SceneObject;
class SleepSlider;
class ThrowItemAnimationPrefab;
class TutorialUIDataEditor;
template <class T>
class ComponentPool;
template <class T>
class EngineObjectPool;

/// The pools of the bars, tips and markers that appear over the board. Each pool is created on first use.
class BoardWidgets {
public:
    /// Creates the pools in advance, except `DoubleClickSightTipPool`, so that their layouts are not loaded during
    /// play.
    static void InitializePool();
    static constinit inline Event<void()> Event_InitializePool;  ///< raised for the pools of features

    static ComponentPool<BuildSlider>& buildSliderPool();
    static ComponentPool<ThrowItemAnimationPrefab>& throwItemAnimationPrefab();
    static ComponentPool<SleepSlider>& sleepSliderPool();
    static ComponentPool<HPSlider>& hpSliderPool();
    static ComponentPool<MapUnlockSlider>& mapUnlockSliderPool();
    static ComponentPool<MSMapUnlockSlider>& msMapUnlockSliderPool();
    static ComponentPool<PolluteSlider>& polluteSliderPool();
    static ComponentPool<CollectProgressbar>& collectProgressbarPool();
    static ComponentPool<DerivativeProgressbar>& derivativeProgressbarPool();
    static ComponentPool<CollectBall>& CollectBallPool();
    static ComponentPool<MonsterTip>& MonsterTipPool();
    static ComponentPool<::MoveTip>& MoveTip();
    static ComponentPool<ClickToCollectTip>& clickToCollectTipPool();
    static ComponentPool<TutorialUIDataEditor>& guideMarkerPool();
    static ComponentPool<DecorateTerrain>& decorateTerrainPool();
    static EngineObjectPool<SceneObject>& DoubleClickSightTipPool();
};
