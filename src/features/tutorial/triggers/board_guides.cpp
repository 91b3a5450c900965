// What the guides do when something happens on the board.

#include <algorithm>

#include "account/analytics/tdga_model.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "guides/section_steps.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/collect_mgr.h"

using enum TutorialSection;

namespace {
bool IsAnybodyHarvesting() {
    return std::ranges::any_of(CollectMgr::allCollectData(), [](const auto& entry) {
        return std::ranges::any_of(entry.second.allMessage, [](const auto& each) { return each.second.IsWorking(); });
    });
}
}  // namespace

void TutorialMgr::HearOfMerge(int madeId) {
    if (IsIn(GameState::MountainsSeas)) return MSCheckMergeItem(madeId);
    if (!IsIn(GameState::MainSceneMode)) return;
    CheckMergeItem(madeId);
    if (!IsDone(NewMandatory_ClickCrystal)) {
        if (!IsDone(Evilforest)) OpenGuidMask(unLockForestTime, &CheckNewMandatoryMergeOver);
        CheckNewMandatory_MergeNotPurifiedMergeOver(madeId);
        CheckNewMandatory_MergeFlameMergeOver(madeId);
    }
    CheckNewMandatory_FiveNerge(madeId);
}

void TutorialMgr::HearOfHarvest(MapObject& worker) {
    if (IsIn(GameState::MainSceneMode)) CheckNewMandatory_DoubleCollectOver(worker);
}

/// Shows the lesson about harvesting again. Selecting any object calls this function, so do this only for creatures and
/// for the object that the player should harvest. A step that is still shown must not begin again, or the player would
/// think that the tap was wrong.
void TutorialMgr::HearOfBreak(const MapObject& worker) {
    if ((worker.IsMonster() || worker.Id() == doubleCollectId) && IsRunning(NewMandatory_DoubleCollect) &&
        !TutorialUIModel::ShowsStep(NewMandatory_DoubleCollect) && !IsAnybodyHarvesting()) {
        GuideProgress::ShowCurrentStep(NewMandatory_DoubleCollect);
    }
}

/// Completes the guide that asks the player to move the map, if this guide is running.
void TutorialMgr::HearOfMovedView() {
    constexpr auto before = NewMandatory_UnLockForest, guide = NewMandatory_MoveMap;
    if (!GuideProgress::TutorialCurrentIndexDict().contains(before) || !IsDone(before) || IsDone(guide) ||
        GuideProgress::GetSectionIndex(guide) != GuideStep::MoveMap) {
        return;
    }
    GuideProgress::HideCurrentStep(guide);
    Complete(guide);
    TDGAModel::UserDefineEvent(SelfEvent::NewGuid_moveOperation, "镜头指引");
    OpenGuidMask(unLockMergeNotPurifiedTime, &CheckNewMandatory_MergeNotPurified);
}

void TutorialMgr::HearOfNewObject(MapObject&) {
    if (MapMgr::IsInPlay() && IsIn(GameState::MountainsSeas)) CheckOpenTreasureChestGuide();
}

void TutorialMgr::HearOfRemovedObject(MapObject& object) {
    if (IsIn(GameState::MainSceneMode) && !MapMgr::isMapClearing) RecycleTipObject(object);
}
