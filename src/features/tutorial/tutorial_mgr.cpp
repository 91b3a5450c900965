#include "features/tutorial/tutorial_mgr.h"

void TutorialMgr::DisconnectAdjustIndex() {}
void TutorialMgr::RestInitValue() {}

bool TutorialMgr::CanDrag(Point, Point) {
    return true;
}

bool TutorialMgr::CanOperationObject() {
    return true;
}

bool TutorialMgr::CheckShowTutorialOver() {
    return true;
}

void TutorialMgr::OpenGuidMask(float, std::function<void()> callback) {
    if (callback) callback();
}

void TutorialMgr::RecycleTipObject(const MapObject&) {}

void TutorialMgr::CheckMergeItem(int) {}

void TutorialMgr::MSCheckMergeItem(int) {}

void TutorialMgr::CheckNewMandatoryMergeOver() {}

void TutorialMgr::CheckNewMandatory_MergeNotPurified() {}

void TutorialMgr::CheckNewMandatory_MergeNotPurifiedMergeOver(int) {}

void TutorialMgr::CheckNewMandatory_MergeFlameMergeOver(int) {}

void TutorialMgr::CheckNewMandatory_FiveNerge(int) {}

void TutorialMgr::CheckNewMandatory_ClickCrystal(MapObject&) {}

void TutorialMgr::CheckNewMandatory_DoubleCollectOver(MapObject&) {}

void TutorialMgr::CheckOpenTreasureChestGuide() {}

void TutorialMgr::OpenGoldBlowUPTutorial(int, bool) {}

void TutorialMgr::OpenStoneBlowUPTutorial(int, bool) {}

void TutorialMgr::CheckMSWorkerGuide() {}

void TutorialMgr::CheckMSCropOutputGuide() {}

void TutorialMgr::CheckSecondaryMiracleGuide() {}

void TutorialMgr::ShowMSRuinArrow() {}
