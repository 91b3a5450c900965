// Limits what the player can do on the board while a guide waits for an action.

#include <algorithm>

#include "core/app/is_in.h"
#include "features/anniversary/anniversary_model.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "guides/guide_progress.h"
#include "guides/section_steps.h"
#include "guides/tutorial_section.h"
#include "map/objects/producers/collect_mgr.h"

using enum TutorialSection;
using enum GameState;

namespace {

constexpr int kAnyStep = 0;

struct DragRule {
    GameState map;
    TutorialSection section;
    int step;
    /// Start and end of the only allowed drag, or nullopt if nothing may be dragged.
    std::optional<std::pair<Point, Point>> onlyDrag;
};
constexpr DragRule kDragRules[] = {
    {MainSceneMode, Save, TutorialMgr::SAVE_MERGE, {{{8, 2}, {7, 2}}}},
    {MainSceneMode, NewMandatory_MergeNotPurified, GuideStep::MergeNotPurified, {{{5, 0}, {7, 3}}}},
    {MainSceneMode, NewMandatory_MergeFlame, GuideStep::MergeFlame, {{{6, 2}, {5, 2}}}},
    {MainSceneMode, NewMandatory_DoubleCollect, kAnyStep, {}},
    {MainSceneMode, NewMandatory_ClickCrystal, kAnyStep, {}},
    {MainSceneMode, NewMandatory_FiveNerge, kAnyStep, {{{8, 1}, {8, 0}}}},
    {AnniversaryScene, Anniversary, kAnyStep, {}},
    {MountainsSeas, MSMergeNpcGuide, GuideStep::MergeIslanders, {{{6, 5}, {5, 6}}}},
    {MountainsSeas, MSMergeNpcGuide, GuideStep::TapIslander, {}},
};

/// A step during which the player cannot move the view of `map`.
struct CameraRule {
    GameState map;
    TutorialSection section;
    int step;
};
constexpr CameraRule kCameraRules[] = {
    {MainSceneMode, Save, kAnyStep},
    {MainSceneMode, NewMandatory_UnLockForest, kAnyStep},
    {MainSceneMode, NewMandatory_MergeNotPurified, kAnyStep},
    {MainSceneMode, NewMandatory_MergeFlame, kAnyStep},
    {MainSceneMode, NewMandatory_DoubleCollect, kAnyStep},
    {MainSceneMode, NewMandatory_ClickCrystal, kAnyStep},
    {MainSceneMode, NewMandatory_FiveNerge, kAnyStep},
    {AnniversaryScene, Anniversary, GuideStep::TapOutpost},
    {MountainsSeas, MSMergeNpcGuide, GuideStep::MergeIslanders},
    {MountainsSeas, MSMergeNpcGuide, GuideStep::TapIslander},
    {MountainsSeas, MSMergeNpcGuide, GuideStep::FirstIslandArea},
    {MountainsSeas, MSNpcOrderGuide, GuideStep::SecondIslandArea},
};

/// True if a creature is harvesting in the lesson about harvesting. The lesson's rules still apply then, although the
/// hand is hidden.
bool WaitsForCreature(TutorialSection section) {
    return section == NewMandatory_DoubleCollect && !CollectMgr::allCollectData().empty();
}

template <class Rule>
bool Applies(const Rule& rule) {
    const int step = rule.step == kAnyStep ? GuideProgress::GetSectionIndex(rule.section) : rule.step;
    return IsIn(rule.map) && GuideProgress::IsRunningAt(rule.section, step) &&
           (TutorialUIModel::ShowsStep(rule.section) || WaitsForCreature(rule.section));
}

/// False if the anniversary's guide is stuck because no creature is free.
bool CanGoOn(TutorialSection section) {
    return section != Anniversary || AnniversaryModel::ExitMonsterForAnniversary();
}

}  // namespace

bool TutorialMgr::CanDrag(Point start, Point end) {
    const auto* rule = std::ranges::find_if(kDragRules, &Applies<DragRule>);
    return rule == std::end(kDragRules) || rule->onlyDrag == std::pair(start, end);
}

bool TutorialMgr::ShowsDrag() {
    const auto* rule = std::ranges::find_if(kDragRules, &Applies<DragRule>);
    return rule != std::end(kDragRules) && rule->onlyDrag;
}

bool TutorialMgr::CanOperationObject() {
    return !IsIn(MainSceneMode) || !IsDone(NewMandatory_UnLockForest) || IsDone(NewMandatory_MoveMap);
}

bool TutorialMgr::CheckShowTutorialOver() {
    return std::ranges::none_of(kCameraRules,
                                [](const CameraRule& rule) { return Applies(rule) && CanGoOn(rule.section); });
}
