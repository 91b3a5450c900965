#pragma once

#include <functional>

#include "core/basics/point.h"
#include "engine/base/event.h"

enum class TutorialSection : int;

class MapObject;
enum class PlunderInProgressUIState : int;
class MSGuideArrowTip;

/// Drives the guides.
class TutorialMgr {
public:
    /// A guide that cannot go on after a lost connection starts anew.
    static void DisconnectAdjustIndex();
    /// Idles until the next look for guides.
    static void RestInitValue();

    // What a running guide allows.
    static bool CanDrag(Point start, Point end);
    static bool CanOperationObject();
    static bool CheckShowTutorialOver();  ///< the map may be moved
    static constexpr int clickCrystalId = 10101;

    static void OpenGuidMask(float seconds, std::function<void()> callback);  ///< blocks input that long, then calls
    static constexpr float unLockForestTime = 1, unLockMergeNotPurifiedTime = 0.5f;
    static void RecycleTipObject(const MapObject& mapObject);  ///< drops the tips that point at it

    // What the board tells the guides; an id is that of what a merge has made.
    static void CheckMergeItem(int id);
    static void MSCheckMergeItem(int id);
    static void CheckNewMandatoryMergeOver();
    static void CheckNewMandatory_MergeNotPurified();
    static void CheckNewMandatory_MergeNotPurifiedMergeOver(int id);
    static void CheckNewMandatory_MergeFlameMergeOver(int id);
    static void CheckNewMandatory_FiveNerge(int id);
    static void CheckNewMandatory_ClickCrystal(MapObject& tapped);
    static void CheckNewMandatory_DoubleCollectOver(MapObject& worker);
    static void CheckOpenTreasureChestGuide();
    static void OpenGoldBlowUPTutorial(int amount, bool checkMount);
    static void OpenStoneBlowUPTutorial(int amount, bool checkMount);
    static void CheckMSWorkerGuide();
    static void CheckMSCropOutputGuide();
    static void CheckSecondaryMiracleGuide();
    static void ShowMSRuinArrow();

    static void UnLockTutorial(TutorialSection) {}  // STUB
    static constinit inline int PlunderMonsterMount = 2;
    static constinit inline Event<void()> Event_TutorialLoadOver;

    static void AdjustPlunderTutorialIndex() {}                     // STUB
    static constinit inline int PlunderFightingValue = -1;          ///< 1 when the last raid earned a star, else 0
    static void SwitchingPlunderState(PlunderInProgressUIState) {}  // STUB
    static void PutMonsterIntoScene() {}                            // STUB
    static void ChoiceBattleMonster() {}                            // STUB
    static void OnDragEnd() {}                                      // STUB
    static void StopFinghtTutorial() {}                             // STUB
    static constinit inline bool PlunderExit = false;               ///< the player has just left a raid
    static void CloseBlowUPTutorial() {}                            // STUB
    // What the island tells the guides, and asks of them.
    static void CheckMSCropGuide() {}                  // STUB
    static void ClickMSCropMapObject() {}              // STUB
    static void ClickMSCropOutputMapObject() {}        // STUB
    static void ClickMSWorkerMapObject(MapObject&) {}  // STUB
    static void CheckMSCollectTipGuide() {}            // STUB
    static void CheckMSCollectTipFinishGuide() {}      // STUB
    static int GetMSMapUnlockSliderMinIndex();         ///< the lowest sealed area, or 9999
    static MSGuideArrowTip& MSGuideArrow();
    static void SetMSGuideArrow(std::nullptr_t);
    static MSGuideArrowTip& MSShopUnLockGuideArrow();
    static void SetMSShopUnLockGuideArrow(std::nullptr_t);
    static constexpr Vec3 MS_Npc_Camera_Postion{0, 9.5f, -10};  ///< above the first islander's tokens
};
