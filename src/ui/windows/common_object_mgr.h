#pragma once

#include <any>
#include <deque>
#include <memory>
#include <string>
#include <string_view>

#include "engine/scene/component.h"

class FightingTip;
class FirstLevelTip;
class GetObjectUICtrl;
class HideRewardUICtrl;
class MergeTip;
class SecondlevelTipUI;
class ThirdLevelTipUI;
class UIBase;
template <class T>
class ComponentPool;

/// Keeps the reward popups, the tips, and the parents of the board's widgets. It also shows windows that have to wait
/// until a reward popup has closed.
class CommonObjectMgr : public Component {
public:
    // --- null until the assets are loaded
    static SecondlevelTipUI* SecondLevelTip();
    static ThirdLevelTipUI* ThirdLevelTip();
    static GetObjectUICtrl* GetObjectCtrl();
    static HideRewardUICtrl* HideRewardUI();
    static ComponentPool<FirstLevelTip>* FirstLevelTipPool();
    static ComponentPool<FightingTip>* FightingTipPool();
    static ComponentPool<MergeTip>* MergeTipPool();

    // --- windows that follow a reward
    /// Adds a window to the waiting windows. They are shown one after another when the last open reward popup closes.
    static void AddUIToList(std::string_view uiName, std::any param = {});
    /// Removes a window from the waiting windows. If it is listed several times, removes only the first entry. Call
    /// this if you show the window yourself.
    static void RemoveUIToList(std::string_view uiName);

    /// Hides the reward popups and all tips except `FightingTip`s, without running their callbacks. Also drops the
    /// waiting windows.
    static void ClearTip();

    // --- parents
    static SceneObject* UIRoot() { return Parent(&CommonObjectMgr::uiRoot); }  ///< the parent of the shared popups
    /// The parent of the unused objects in pools.
    static SceneObject* PoolParent() { return Parent(&CommonObjectMgr::poolParent); }
    static SceneObject* CollectProgressbarParent() { return Parent(&CommonObjectMgr::collectProgressbarParent); }
    static SceneObject* DerivativeProgressbar() { return Parent(&CommonObjectMgr::derivativeProgressbar); }
    static SceneObject* BuildSliderParent() { return Parent(&CommonObjectMgr::buildSliderParent); }
    static SceneObject* SleepSliderParent() { return Parent(&CommonObjectMgr::sleepSliderParent); }
    static SceneObject* HigherHpSliderParent() { return Parent(&CommonObjectMgr::higherHpSliderParent); }
    static SceneObject* LowerHPSliderParent() { return Parent(&CommonObjectMgr::lowerHpSliderParent); }
    static SceneObject* BulletParent() { return Parent(&CommonObjectMgr::bulletParent); }
    static SceneObject* PolluteSliderParent() { return Parent(&CommonObjectMgr::polluteSliderParent); }
    static SceneObject* MapObjectTipParent() { return Parent(&CommonObjectMgr::mapObjectTipParent); }
    static SceneObject* MapUnlockSliderParent() { return Parent(&CommonObjectMgr::mapUnlockSliderParent); }
    static SceneObject* PurifyProgressParent() { return Parent(&CommonObjectMgr::purifyProgressParent); }
    static SceneObject* FirstLevel_ScreenSpace() { return Parent(&CommonObjectMgr::firstlevel_ScreenSpace); }
    static SceneObject* FirstLevel_Higher() { return Parent(&CommonObjectMgr::firstlevel_Higher); }
    static SceneObject* FirstLevel_Lower() { return Parent(&CommonObjectMgr::firstlevel_Lower); }
    static SceneObject* MergeTipParent() { return Parent(&CommonObjectMgr::mergeTipParent); }
    static SceneObject* ClickToCollectParent() { return Parent(&CommonObjectMgr::clickToCollectParent); }
    static SceneObject* GuidanCanvasUI() { return Parent(&CommonObjectMgr::guidanCanvasUI); }
    static SceneObject* DecorateTerrain() { return Parent(&CommonObjectMgr::decorateTerrain); }

    void Created() override;

    Ref<SceneObject> uiRoot, poolParent, collectProgressbarParent, derivativeProgressbar, buildSliderParent,
        sleepSliderParent, higherHpSliderParent, lowerHpSliderParent, bulletParent, polluteSliderParent,
        mapObjectTipParent, mapUnlockSliderParent, purifyProgressParent, firstlevel_ScreenSpace, firstlevel_Higher,
        firstlevel_Lower, mergeTipParent, clickToCollectParent, guidanCanvasUI, decorateTerrain;

private:
    /// Returns null until the main scene is loaded.
    static SceneObject* Parent(Ref<SceneObject> CommonObjectMgr::* parent);

    void LoadPrefab();
    void Response_OnUIHide(UIBase& hidden);
    void Response_OnGetObjectUIHide();

    static constinit Ref<CommonObjectMgr> instance;

    BOOST_DESCRIBE_CLASS(CommonObjectMgr, (Component),
                         (uiRoot, poolParent, collectProgressbarParent, derivativeProgressbar, buildSliderParent,
                          sleepSliderParent, higherHpSliderParent, lowerHpSliderParent, bulletParent,
                          polluteSliderParent, mapObjectTipParent, mapUnlockSliderParent, purifyProgressParent,
                          firstlevel_ScreenSpace, firstlevel_Higher, firstlevel_Lower, mergeTipParent,
                          clickToCollectParent, guidanCanvasUI, decorateTerrain),
                         (), ())
};
