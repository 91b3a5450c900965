#pragma once

#include <cstddef>

#include "engine/base/math.h"

class MapObject;
class MSGuideArrowTip;
class UIBase;

/// The guides on the island, most of which show arrows over the objects to tap.
class IslandGuides {
public:
    static constexpr int MS_MERGE_NPC_ID = 92101, MS_MERGE_TagertNPC_ID = 92701, MS_CROP_ID = 95304,
                         MS_Worker_ID = 97402, MS_ExtraWorker_ID = 97401, MS_WorkerCollect_ID1 = 94513,
                         MS_WorkerCollect_ID2 = 94514;
    static const Vec3 MS_Npc_Camera_Postion;  ///< camera position for the merge lesson

    // The arrow over the current target, and the arrow at the shop button. Each getter creates its arrow when needed;
    // setting null removes the arrow.
    static MSGuideArrowTip& MSGuideArrow();
    static void SetMSGuideArrow(std::nullptr_t);
    static MSGuideArrowTip& MSShopUnLockGuideArrow();
    static void SetMSShopUnLockGuideArrow(std::nullptr_t);
    /// Removes the arrows over objects on the board. Call this after a map load, or they would point at reused objects.
    static void RecycleBoardArrows();
    static int GetMSMapUnlockSliderMinIndex();  ///< the lowest id of a locked area, or 9999 if all are open

    /// On the island, runs all checks below. On the home map, announces the island if necessary.
    static void CheckMSEntranceGuideTutorialIndex();
    static void CheckMSCropGuide();
    static void CheckMSCropOutputGuide();
    static void CheckMSNpcOrderGuide();
    static void CheckMSWorkerGuide();
    static void CheckMSCollectTipGuide();
    static void CheckMSCollectTipFinishGuide();
    static void CheckOpenTreasureChestGuide();
    static void CheckGetWorkerGuide();
    static void CheckSecondaryMiracleGuide();
    static void MSNpcFinishOrder();
    static void MSCollectTipFinishOrder();
    static void ShowMSRuinArrow();
    /// True while arrows point at all ruins.
    static bool PointsAtRuins();

    /// Call this when the player has read the greeting. Puts the objects of the merge lesson back on their cells.
    static void BeginMergeLesson();
    static void MSCheckMergeItem(int id);
    static void ClickMSCropMapObject();
    static void ClickMSCropOutputMapObject();
    static void ClickMSWorkerMapObject(MapObject& tapped);
    static void MSNpcOrderUIShow();
    static void OnUIMSNpcOrderGuideHide(const UIBase& hidden);
};
