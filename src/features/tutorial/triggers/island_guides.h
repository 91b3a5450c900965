#pragma once

#include "engine/base/math.h"
#include "features/island/guide/island_arrows.h"

class MapObject;
class UIBase;

/// The guides on the island, most of which show arrows over the objects to tap.
class IslandGuides : public IslandArrows {
public:
    static constexpr int MS_MERGE_NPC_ID = 92101, MS_MERGE_TagertNPC_ID = 92701, MS_CROP_ID = 95304,
                         MS_Worker_ID = 97402, MS_ExtraWorker_ID = 97401, MS_WorkerCollect_ID1 = 94513,
                         MS_WorkerCollect_ID2 = 94514;
    static const Vec3 MS_Npc_Camera_Postion;  ///< camera position for the merge lesson

    /// Removes the arrows over objects on the board. Call this after a map load, or they would point at reused objects.
    static void RecycleBoardArrows();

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

    /// Puts the objects of the merge lesson back on their cells. Called when the player has read the greeting.
    static void BeginMergeLesson();
    static void MSCheckMergeItem(int id);
    static void ClickMSCropMapObject();
    static void ClickMSCropOutputMapObject();
    static void ClickMSWorkerMapObject(MapObject& tapped);
    static void MSNpcOrderUIShow();
    static void OnUIMSNpcOrderGuideHide(const UIBase& hidden);
};
