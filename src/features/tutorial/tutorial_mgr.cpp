#include "features/tutorial/tutorial_mgr.h"

void TutorialMgr::DisconnectAdjustIndex() {}  // STUB
void TutorialMgr::RestInitValue() {}          // STUB

bool TutorialMgr::CanDrag(Point, Point) {
    return true;  // STUB
}

bool TutorialMgr::CanOperationObject() {
    return true;  // STUB
}

bool TutorialMgr::CheckShowTutorialOver() {
    return true;  // STUB
}

void TutorialMgr::OpenGuidMask(float, std::function<void()> callback) {
    if (callback) callback();
}

void TutorialMgr::RecycleTipObject(const MapObject&) {}  // STUB

void TutorialMgr::CheckMergeItem(int) {}  // STUB

void TutorialMgr::MSCheckMergeItem(int) {}  // STUB

void TutorialMgr::CheckNewMandatoryMergeOver() {}  // STUB

void TutorialMgr::CheckNewMandatory_MergeNotPurified() {}  // STUB

void TutorialMgr::CheckNewMandatory_MergeNotPurifiedMergeOver(int) {}  // STUB

void TutorialMgr::CheckNewMandatory_MergeFlameMergeOver(int) {}  // STUB

void TutorialMgr::CheckNewMandatory_FiveNerge(int) {}  // STUB

void TutorialMgr::CheckNewMandatory_ClickCrystal(MapObject&) {}  // STUB

void TutorialMgr::CheckNewMandatory_DoubleCollectOver(MapObject&) {}  // STUB

void TutorialMgr::CheckOpenTreasureChestGuide() {}  // STUB

void TutorialMgr::OpenGoldBlowUPTutorial(int, bool) {}  // STUB

void TutorialMgr::OpenStoneBlowUPTutorial(int, bool) {}  // STUB

void TutorialMgr::CheckMSWorkerGuide() {}  // STUB

void TutorialMgr::CheckMSCropOutputGuide() {}  // STUB

void TutorialMgr::CheckSecondaryMiracleGuide() {}  // STUB

void TutorialMgr::ShowMSRuinArrow() {}  // STUB
