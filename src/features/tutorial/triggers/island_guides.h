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
    static const Vec3 MS_Npc_Camera_Postion;  ///< camera position for the merge of the first islander

    // Two arrows. The getters take them from their pool when needed, and setting them to null returns them.
    static MSGuideArrowTip& MSGuideArrow();
    static void SetMSGuideArrow(std::nullptr_t);
    static MSGuideArrowTip& MSShopUnLockGuideArrow();
    static void SetMSShopUnLockGuideArrow(std::nullptr_t);
    /// Call this after a map load: the objects under the arrows have returned to their pool, and may be reused by now.
    static void RecycleBoardArrows();
    static int GetMSMapUnlockSliderMinIndex();  ///< the lowest area that is still locked, or 9999

    /// Runs all checks below if the player is on the island. On the home map, announces the island if that is due.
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
    /// True if arrows point at all ruins, which begins after the first ones have been cleared.
    static bool PointsAtRuins();

    /// Moves the view to the object of the next lesson, which may be off screen. Call this when the player arrives, and
    /// when the player asks for orders.
    static void LookAtNextLesson();

    // Called after actions of the player.
    /// Call this when the player has read the greeting. It puts the objects of the merge lesson back in place, because
    /// a quick player may have moved or even merged them, and the lesson allows no other move.
    static void BeginMergeLesson();
    static void MSCheckMergeItem(int id);
    static void ClickMSCropMapObject();
    static void ClickMSCropOutputMapObject();
    static void ClickMSWorkerMapObject(MapObject& tapped);
    static void MSNpcOrderUIShow();
    static void OnUIMSNpcOrderGuideHide(const UIBase& hidden);
};
