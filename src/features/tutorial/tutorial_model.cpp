/*
 * Moves a guide back to an earlier step, tells whether a step is visible, and turns the guide line
 * in a section's window.
 */
#include "features/tutorial/tutorial_model.h"

#include <algorithm>

#include "engine/base/debug.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "guides/tutorial_progress.h"
#include "guides/tutorial_section.h"
#include "map/reports/guide_log_up_load.h"

void TutorialModel::PreviousStep(TutorialSection section, int index) {
    // A caller must name the step that it believes is current; a late call for an old step changes
    // nothing.
    if (!TutorialCurrentIndexDict().contains(section) || index != GetSectionIndex(section)) {
        return Debug::LogErrorFormat("区间{0} : 当前索引{1}  与传入索引 {2} 不匹配", NameOf(section),
                                     GetSectionIndex(section), index);
    }
    CurrentActiveSection = section;
    Debug::LogFormat("引导回退一步 :  PreviousStep{0}", index);
    GuideLogUpLoad::GuideLogGuideEvent(TextOf(index));
    HideCurrentStep(section);
    // The count is a distance between step numbers: 30 with a count of 10 becomes 20. Hide the
    // step first, while its number is still current.
    TutorialCurrentIndexDict()[section] -= GetPreviousStepCount(section, index);
    FinishMove(section, index);
}

bool TutorialModel::HasAnyNotCompletedTutorial() {
    return std::ranges::any_of(AllTutorialSections(), &TutorialUIModel::ShowsStep, &NamedSection::section);
}

void TutorialModel::TurnGuideLine(TutorialSection section, Vec3 angles) {
    if (auto* window = TutorialUIModel::WindowOf(section)) window->TurnGuideLine(angles.z);
}
