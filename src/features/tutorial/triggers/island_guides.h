#pragma once

#include <cstddef>

#include "engine/base/math.h"

class MapObject;
class MSGuideArrowTip;
class UIBase;

/// Leads through the island, mostly by arrows over what is to be tapped.
class IslandGuides {
public:
    static constexpr int MS_MERGE_NPC_ID = 92101, MS_MERGE_TagertNPC_ID = 92701, MS_CROP_ID = 95304,
                         MS_Worker_ID = 97402, MS_ExtraWorker_ID = 97401, MS_WorkerCollect_ID1 = 94513,
                         MS_WorkerCollect_ID2 = 94514;
    static const Vec3 MS_Npc_Camera_Postion;  ///< where the first islander is merged

    // Two arrows that are taken from their pool when somebody asks for them, and put back by setting them to none.
    static MSGuideArrowTip& MSGuideArrow();
    static void SetMSGuideArrow(std::nullptr_t);
    static MSGuideArrowTip& MSShopUnLockGuideArrow();
    static void SetMSShopUnLockGuideArrow(std::nullptr_t);
    /// After a map load: the objects that carried arrows have gone to their pool, and may be anything now.
    static void RecycleBoardArrows();
    static int GetMSMapUnlockSliderMinIndex();  ///< the lowest sealed area, or 9999

    /// On the island it runs all checks below.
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
    static bool PointsAtRuins();  ///< to all of them, once the first have been cleared

    /// What an arrow or a hand points at may lie a screen away: when the player arrives, and when he asks for orders.
    static void LookAtNextLesson();

    // What the player has done.
    /// He has read the greeting. If he was quick, he has moved or even merged what the lesson is about,
    /// and it lets him move nothing else.
    static void BeginMergeLesson();
    static void MSCheckMergeItem(int id);
    static void ClickMSCropMapObject();
    static void ClickMSCropOutputMapObject();
    static void ClickMSWorkerMapObject(MapObject& tapped);
    static void MSNpcOrderUIShow();
    static void OnUIMSNpcOrderGuideHide(const UIBase& hidden);
};
